namespace Zephra;

/// <summary>A gift for players who come back after a week or more: of what they have least.</summary>
public static class WelcomeBackManager
{
    const int TermDays = 7, RewardCoinWhenPoor = 120, RewardCoinWhenRich = 100;

    /// <summary>The days on which the player was there.</summary>
    internal static readonly KeptDays seen = new("DAYS_SEEN");

    /// <summary>He has come back, and hasn't been greeted yet.</summary>
    static readonly Kept<bool> isToGreet = new("WELCOMEBACK_DUE");

    static readonly string[] items = ["hammer", "doubleball", "laser", "thunder"];

    /// <summary>Once, when the game starts.</summary>
    public static void Register() => App.Paused += static paused =>
    {
        if (paused) SeePlayer();
    };

    /// <summary>Remembers that the player is there now: he plays, or is just leaving.</summary>
    public static void SeePlayer()
    {
        if (seen.Last != null && CanGetReward()) isToGreet.Value = true;
        seen.AddToday();
    }

    /// <summary>The player was away, and isn't welcomed yet, even if he has played since.</summary>
    public static bool CanGetReward() => !Daily7RewardManager.IsResting && (isToGreet.Value || WasAway);

    static bool WasAway => (ServerTimeManager.Today - (seen.Last ?? PlatformContext.lastPlayed.Date)).Days >= TermDays;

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

    /// <summary>Gives it, and the player is there again: it comes only once.</summary>
    public static void GetReward((string Id, int Count)[] reward) => Preferences.Together(() =>
    {
        seen.AddToday();
        isToGreet.Value = false;
        Goods.Grant(reward, nameof(COFFREY_WHERE.daily_welcomeback), "welcomeback", willFly: true);
    });
}
