using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra;

/// <summary>Hands out what the player has won in leagues.</summary>
public static class ExchangeRewardManager
{
    static readonly ReceivedGifts received = new("exchange");
    static readonly PerPlayer<Task<bool>?> running = new();

    /// <summary>
    /// One reward after the other. When it's shown, all of it is the player's already, however he leaves the popup; coins may fly to their
    /// counter then. False where the service didn't answer, or hands out already.
    /// </summary>
    public static Task<bool> CheckAndConsumeRewards(COFFREY_WHERE where, Func<Reward, Task> show) =>
        running.Value is { IsCompleted: false } ? Task.FromResult(false) : running.Value = Consume(where, show);

    static async Task<bool> Consume(COFFREY_WHERE where, Func<Reward, Task> show)
    {
        int player = PlayerState.Version;
        if (!await KaironHelper.WaitReady()) return false;
        string user = KaironHelper.UserId!;
        var answer = await Server.Ask(new CheckRewards(PlatformContext.AppID, LoadingHandler.TestDBName, user));
        if (!answer.IsGood) return false;
        foreach (var reward in answer.Value.rewards)
        {
            // A later version of the game may know what this reward is, so it stays with the service.
            (string, int)[] goods = [.. reward.items.Where(IsKnown).Select(item => (item.itemId!, item.count))];
            if (reward.uid is not { } id || goods.Length == 0) continue;
            if (!received.Has(id))
            {
                var started = await Server.Ask(new StartConsumeReward(PlatformContext.AppID, LoadingHandler.TestDBName, user, id));
                if (!started.IsGood) return false;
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
        var ended = await Server.Ask(new EndConsumeReward(PlatformContext.AppID, LoadingHandler.TestDBName, user, id));
        if (!ended.IsGood) AnalyticsHelper.LogEvent("RewardComsumeFail");
    }
}
