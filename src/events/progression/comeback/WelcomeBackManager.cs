namespace Zephra;

/// <summary>A gift for players who come back after a week or more: of what they have least.</summary>
public static class WelcomeBackManager
{
    const int TermDays = 7, RewardCoinWhenPoor = 120, RewardCoinWhenRich = 100;
    const string DayKey = "WELCOMEBACK_LAST_DAY", LastPlayedKey = "custom_last_played";

    static readonly string[] items = ["hammer", "doubleball", "laser", "thunder"];

    /// <summary>Once, when the game starts.</summary>
    public static void Register() => App.Paused += static paused =>
    {
        if (paused) SeePlayer();
    };

    /// <summary>Remembers that the player is there now: he plays, or is just leaving.</summary>
    public static void SeePlayer() => CommonFunc.SetTime(LastPlayedKey, ServerTimeManager.UtcNow);

    /// <summary>The player was away, and this day isn't welcomed yet. Asked before he's played.</summary>
    public static bool CanGetReward()
    {
        var today = ServerTimeManager.UtcNow.Date;
        return !Daily7RewardManager.IsResting
            && (today - CommonFunc.GetTime(LastPlayedKey, PlatformContext.lastPlayed).Date).Days >= TermDays
            && (!Preferences.Has(DayKey) || today > CommonFunc.GetTime(DayKey, today).Date);
    }

    /// <summary>What the gift would be now.</summary>
    public static (string Id, int Count)[] Reward
    {
        get
        {
            bool isPoor = !Wallet.Owns("coin", RewardCoinWhenPoor), hasItems = items.Any(id => Wallet.Owns(id));
            return (isPoor, hasItems) switch
            {
                (true, true) => [("coin", RewardCoinWhenPoor)],
                (true, false) => [("coin", RewardCoinWhenPoor), ("hammer", 1)],
                (false, true) => [("coin", RewardCoinWhenRich)],
                _ => [("hammer", 1)],
            };
        }
    }

    /// <summary>
    /// Gives it together with the mark that the player was welcomed, so that it comes only once, whenever the program ends.
    /// </summary>
    public static void GetReward((string Id, int Count)[] reward) => Preferences.Together(() =>
    {
        SeePlayer();
        CommonFunc.SetTime(DayKey, ServerTimeManager.UtcNow);
        Goods.Grant(reward, nameof(COFFREY_WHERE.daily_welcomeback), "welcomeback", willFly: true);
    });
}
