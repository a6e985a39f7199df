namespace Zephra;

/// <summary>A gift for players who come back after a week or more: of what they have least.</summary>
public static class WelcomeBackManager
{
    const int TermDays = 7, RewardCoinWhenPoor = 120, RewardCoinWhenRich = 100;

    /// <summary>The days on which the player was there.</summary>
    internal static readonly KeptDays seen = new("DAYS_SEEN");

    /// <summary>He has come back, and hasn't been greeted yet.</summary>
    static readonly Kept<bool> isToGreet = new("WELCOMEBACK_DUE");

    static readonly PerPlayer<(int Coins, int Hammers)> reward = new();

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

    // ---- The gift ----

    public static int CoinRewardCount => reward.Value.Coins;
    public static int HammerRewardCount => reward.Value.Hammers;
    public static bool IsCoinReward => CoinRewardCount > 0;
    public static bool IsHammerReward => HammerRewardCount > 0;

    /// <summary>Chooses it by what the player has now.</summary>
    public static void SetReward()
    {
        bool isPoor = !Wallet.Owns("coin", RewardCoinWhenPoor), hasItems = items.Any(id => Wallet.Owns(id));
        reward.Value = (isPoor ? RewardCoinWhenPoor : hasItems ? RewardCoinWhenRich : 0, hasItems ? 0 : 1);
    }

    /// <summary>Gives it, and the player is there again: it comes only once.</summary>
    public static void GetReward() => Preferences.Together(static () =>
    {
        seen.AddToday();
        isToGreet.Value = false;
        (string, int)[] gifts = [("coin", CoinRewardCount), ("hammer", HammerRewardCount)];
        Goods.Grant([.. gifts.Where(static gift => gift.Item2 > 0)], nameof(COFFREY_WHERE.daily_welcomeback), "welcomeback", willFly: true);
    });
}
