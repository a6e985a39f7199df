using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra;

/// <summary>Grants the rewards that the player has won in leagues.</summary>
public static class ExchangeRewardExtension
{
    static readonly ReceivedGifts received = new("exchange");
    static readonly PerPlayer<Task<bool>?> running = new();

    /// <summary>
    /// Grants the waiting rewards one after the other, and shows each. A reward is granted before it's shown: the player has it even after
    /// quitting while the popup is open. Returns false if rewards may still be waiting, for example because the service didn't answer.
    /// </summary>
    public static Task<bool> CheckAndConsumeRewardWithRewardPopup(Func<Reward, Task> show, COFFREY_WHERE where) =>
        running.Value is { IsCompleted: false } ? Task.FromResult(false) : running.Value = Consume(show, where);

    /// <summary>Returns the rewards that wait for the player, or null if the service doesn't answer.</summary>
    public static async Task<Reward[]?> CheckRewards() =>
        await KaironHelper.WaitReady() ? await ExchangeRewardManager.RequestCheckRewards(KaironHelper.UserId!) : null;

    static async Task<bool> Consume(Func<Reward, Task> show, COFFREY_WHERE where)
    {
        int player = PlayerState.Version;
        var screen = (PageManager.CurrentPage, PopupManager.CurrentPopup);
        if (await CheckRewards() is not { } rewards) return false;
        string user = KaironHelper.UserId!;
        // A reward is only granted if all of its items are known.
        var known = rewards.Where(reward => reward.uid != null && reward.items.All(IsKnown)).ToArray();
        foreach (var reward in known)
        {
            string id = reward.uid!;
            (string, int)[] goods = [.. reward.items.Select(item => (item.itemId!, item.count))];
            if (!received.Has(id))
            {
                // While the previous reward was shown, or the service answered, the player may have gone on at another computer.
                if (!await ExchangeRewardManager.RequestStartConsumeReward(user, id) || !await MirraneHelper.MayTakeReward()) return false;
                // If the player has gone on meanwhile, into a level for example, the reward waits for the next visit to the lobby.
                if (PageManager.IsChanging || screen != (PageManager.CurrentPage, PopupManager.CurrentPopup)) return false;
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

    /// <summary>
    /// Tells the service that the player has the reward. If the service doesn't get this request, the next claim repeats it.
    /// </summary>
    static async Task End(string user, string id)
    {
        if (!await ExchangeRewardManager.RequestEndConsumeReward(user, id)) AnalyticsHelper.LogEvent("RewardComsumeFail");
    }
}
