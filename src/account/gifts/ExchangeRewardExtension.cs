using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra;

/// <summary>Hands out what the player has won in leagues.</summary>
public static class ExchangeRewardExtension
{
    static readonly ReceivedGifts received = new("exchange");
    static readonly PerPlayer<Task<bool>?> running = new();

    /// <summary>
    /// One reward after the other. When it's shown, all of it is the player's already, however he leaves the popup; coins may fly to their
    /// counter then. False where the service didn't answer, or hands out already.
    /// </summary>
    public static Task<bool> CheckAndConsumeRewardWithRewardPopup(Func<Reward, Task> show, COFFREY_WHERE where) =>
        running.Value is { IsCompleted: false } ? Task.FromResult(false) : running.Value = Consume(show, where);

    /// <summary>What waits for the player; null where nobody answers.</summary>
    public static async Task<Reward[]?> CheckRewards() =>
        await KaironHelper.WaitReady() ? await ExchangeRewardManager.RequestCheckRewards(KaironHelper.UserId!) : null;

    static async Task<bool> Consume(Func<Reward, Task> show, COFFREY_WHERE where)
    {
        int player = PlayerState.Version;
        if (await CheckRewards() is not { } rewards) return false;
        string user = KaironHelper.UserId!;
        foreach (var reward in rewards)
        {
            // A later version of the game may know what this reward is, so it stays with the service.
            (string, int)[] goods = [.. reward.items.Where(IsKnown).Select(item => (item.itemId!, item.count))];
            if (reward.uid is not { } id || goods.Length == 0) continue;
            if (!received.Has(id))
            {
                if (!await ExchangeRewardManager.RequestStartConsumeReward(user, id)) return false;
                received.Receive(id, () => Goods.Grant(goods, $"{where}", $"{where}", willFly: true));
                await show(reward);
                if (player != PlayerState.Version) return false;
                CoinBar.DrawAllCoinInstantly();
            }
            End(user, id).Forget();
        }
        return true;
    }

    static bool IsKnown(Item item) => item.count > 0 && CoffreyInstance.GetInventoryItemByID(item.itemId ?? "") != null;

    /// <summary>If the service doesn't hear this, the next claim repeats it.</summary>
    static async Task End(string user, string id)
    {
        if (!await ExchangeRewardManager.RequestEndConsumeReward(user, id)) AnalyticsHelper.LogEvent("RewardComsumeFail");
    }
}
