using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra;

/// <summary>Where what players have won waits for them.</summary>
public static class ExchangeRewardManager
{
    /// <summary>Null where nobody answers.</summary>
    public static async Task<Reward[]?> RequestCheckRewards(string userId) =>
        (await Server.Ask(new CheckRewards(PlatformContext.AppID, LoadingHandler.TestDBName, userId))).Value?.rewards;

    public static async Task<bool> RequestStartConsumeReward(string userId, string rewardUId) =>
        (await Server.Ask(new StartConsumeReward(PlatformContext.AppID, LoadingHandler.TestDBName, userId, rewardUId))).IsGood;

    public static async Task<bool> RequestEndConsumeReward(string userId, string rewardUId) =>
        (await Server.Ask(new EndConsumeReward(PlatformContext.AppID, LoadingHandler.TestDBName, userId, rewardUId))).IsGood;
}
