using static QarthModule.ExchangeReward.ExchangeRewardProtocol;

namespace Zephra;

/// <summary>Asks the service for rewards that wait for the player.</summary>
public static class ExchangeRewardManager
{
    static readonly PerRun<(string? AppName, string TestDBName)?> info = new();

    /// <summary>
    /// Sets the game whose rewards are asked for, and the name of the developers' database that contains the rewards. Without a name, the
    /// players' database is used.
    /// </summary>
    public static void SetDefaultInfo(string? appName, string? testDBName) => info.Value = (appName, testDBName ?? "");

    /// <summary>Returns null if the service doesn't answer.</summary>
    public static async Task<Reward[]?> RequestCheckRewards(string userId) =>
        (await Ask((app, database) => new CheckRewards(app, database, userId))).Value?.rewards;

    public static async Task<bool> RequestStartConsumeReward(string userId, string rewardUId) =>
        (await Ask((app, database) => new StartConsumeReward(app, database, userId, rewardUId))).IsGood;

    public static async Task<bool> RequestEndConsumeReward(string userId, string rewardUId) =>
        (await Ask((app, database) => new EndConsumeReward(app, database, userId, rewardUId))).IsGood;

    static Task<Answer<T>> Ask<T>(Func<string, string, CloudQuestion<T>> question)
    {
        var (app, database) = info.Value ?? (PlatformContext.AppID, LoadingHandler.TestDBName);
        if (!string.IsNullOrWhiteSpace(app)) return Server.Ask(question(app, database));
        Debugger.Error("Set Exchange reward appName before use");
        return Task.FromResult(new Answer<T>(default, Trouble.Unreachable));
    }
}
