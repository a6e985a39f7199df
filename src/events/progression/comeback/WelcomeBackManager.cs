namespace Zephra;

/// <summary>A gift for players who come back after a week or more: rubies, a hammer or both, depending on what they are short of.</summary>
public static class WelcomeBackManager
{
    const int TermDays = 7, RewardCoinWhenPoor = 120, RewardCoinWhenRich = 100;

    /// <summary>The days on which the player has been in the game.</summary>
    internal static readonly KeptDays seen = new("DAYS_SEEN");

    /// <summary>Whether the player has come back and hasn't been greeted yet.</summary>
    static readonly Kept<bool> isToGreet = new("WELCOMEBACK_DUE");

    static readonly PerPlayer<(int Coins, int Hammers)> reward = new();

    static readonly string[] items = ["hammer", "doubleball", "laser", "thunder"];

    /// <summary>Makes the game save the player's visit whenever it's paused. Called once, when the game starts.</summary>
    public static void Register() => App.Paused += paused =>
    {
        if (paused) SeePlayer();
    };

    /// <summary>Saves that the player is in the game today. Called when they play a level or leave.</summary>
    public static void SeePlayer()
    {
        if (seen.Last != null && CanGetReward()) isToGreet.Value = true;
        seen.AddToday();
    }

    /// <summary>Whether the player was away for a week and hasn't been greeted yet, even if they have played since.</summary>
    public static bool CanGetReward() => !Daily7RewardManager.IsResting && (isToGreet.Value || WasAway);

    static bool WasAway => (ServerTimeManager.Today - (seen.Last ?? PlatformContext.lastPlayed.Date)).Days >= TermDays;

    // ---- The gift ----

    public static int CoinRewardCount => reward.Value.Coins;
    public static int HammerRewardCount => reward.Value.Hammers;
    public static bool IsCoinReward => CoinRewardCount > 0;
    public static bool IsHammerReward => HammerRewardCount > 0;

    /// <summary>Chooses the gift by what the player has now.</summary>
    public static void SetReward()
    {
        bool isPoor = !Wallet.Owns("coin", RewardCoinWhenPoor), hasItems = items.Any(id => Wallet.Owns(id));
        reward.Value = (isPoor ? RewardCoinWhenPoor : hasItems ? RewardCoinWhenRich : 0, hasItems ? 0 : 1);
    }

    /// <summary>Gives the player the gift, and marks them as greeted: the gift comes only once.</summary>
    public static void GetReward() => Preferences.Together(() =>
    {
        seen.AddToday();
        isToGreet.Value = false;
        (string, int)[] gifts = [("coin", CoinRewardCount), ("hammer", HammerRewardCount)];
        Goods.Grant([.. gifts.Where(gift => gift.Item2 > 0)], nameof(COFFREY_WHERE.daily_welcomeback), "welcomeback", willFly: true);
    });
}
