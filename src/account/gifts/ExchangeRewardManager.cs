namespace Zephra;

/// Hands out what the player has won in leagues.
public static class ExchangeRewardManager
{
    public sealed record Item(string? itemId, int count)
    {
        internal bool IsKnown => count > 0 && CoffreyInstance.GetInventoryItemByID(itemId ?? "") != null;
    }

    public sealed record Reward(string? uid, bool withoutPopup, string? title, string? message, string? reason, Item[] items);

    sealed record CheckRewards(string appName, string testDBName, string userId) : CloudCall<Rewards>("/exchangeReward_v2/checkRewards");

    sealed record Rewards(Reward[] rewards);

    sealed record StartConsumeReward(string appName, string testDBName, string userId, string rewardUId)
        : CloudCall<Done>("/exchangeReward_v2/startConsumeReward");

    sealed record EndConsumeReward(string appName, string testDBName, string userId, string rewardUId)
        : CloudCall<Done>("/exchangeReward_v2/endConsumeReward");

    sealed record Done;

    static readonly ReceivedGifts received = new("exchange");
    static bool isProcessing;

    static ExchangeRewardManager() => World.Emptied += static () => isProcessing = false;

    /// One reward after the other. When it's shown, all of it is the player's already, however he leaves the popup; coins may fly to their
    /// counter then. False where the service didn't answer, or hands out already.
    public static async Task<bool> CheckAndConsumeRewards(COFFREY_WHERE where, Func<Reward, Task> show)
    {
        if (isProcessing || !await KaironHelper.WaitReady()) return false;
        isProcessing = true;
        try
        {
            string user = KaironHelper.UserId!;
            if (await Server.Ask(new CheckRewards(PlatformContext.AppID, LoadingHandler.TestDBName, user)) is not { IsGood: true, Value.rewards: var rewards }) return false;
            received.ForgetAllBut(rewards.Select(reward => reward.uid));
            foreach (var reward in rewards)
            {
                // A later version of the game may know what it is.
                if (reward.uid is not { } id || !Array.Exists(reward.items, item => item.IsKnown)) continue;
                if (!received.Has(id))
                {
                    if (!(await Server.Ask(new StartConsumeReward(PlatformContext.AppID, LoadingHandler.TestDBName, user, id))).IsGood) return false;
                    var goods = reward.items.Where(item => item.IsKnown).Select(item => (item.itemId!, item.count)).ToArray();
                    received.Receive(id, () => Goods.Grant(goods, $"{where}", $"{where}", willFly: true));
                    await show(reward);
                    CoinBar.DrawAllCoinInstantly();
                }
                End(user, id).Forget();
            }
            return true;
        }
        finally
        {
            isProcessing = false;
        }
    }

    /// Who isn't heard says it again next time.
    static async Task End(string user, string id)
    {
        if (!(await Server.Ask(new EndConsumeReward(PlatformContext.AppID, LoadingHandler.TestDBName, user, id))).IsGood) AnalyticsHelper.LogEvent("RewardComsumeFail");
    }
}
