using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra;

/// <summary>Hands out what the player has won in leagues.</summary>
public static class ExchangeRewardExtension
{
    static readonly ReceivedGifts received = new("exchange");
    static readonly PerPlayer<Task<bool>?> running = new();

    /// <summary>
    /// One reward after the other. When it's shown, all of it is the player's already, however he leaves the popup; coins may fly to their
    /// counter then. False where something still waits: the service didn't answer, or hands out already, or a later version of the game
    /// knows what it is.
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
        // A reward is given as a whole.
        var known = rewards.Where(reward => reward.uid != null && reward.items.All(IsKnown)).ToArray();
        foreach (var reward in known)
        {
            string id = reward.uid!;
            (string, int)[] goods = [.. reward.items.Select(item => (item.itemId!, item.count))];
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
        return known.Length == rewards.Length;
    }

    static bool IsKnown(Item item) => item.count > 0 && CoffreyInstance.GetInventoryItemByID(item.itemId ?? "") != null;

    /// <summary>If the service doesn't hear this, the next claim repeats it.</summary>
    static async Task End(string user, string id)
    {
        if (!await ExchangeRewardManager.RequestEndConsumeReward(user, id)) AnalyticsHelper.LogEvent("RewardComsumeFail");
    }
}
