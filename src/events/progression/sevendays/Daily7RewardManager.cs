namespace Zephra;

/// <summary>
/// The daily rewards: rubies for each day on which the player opens the game. After the seventh reward they begin again with the first. A
/// player who misses a day doesn't miss a reward, but gets it on their next day.
/// </summary>
public static class Daily7RewardManager
{
    public static readonly int[] RewardCoins = [5, 5, 10, 10, 15, 15, 30];

    /// <summary>The days on which the player has got a reward.</summary>
    internal static readonly KeptDays days = new("DAILY_REWARD_DAYS");

    static readonly Kept<bool> hasShownPopup = new("REWARD7_HAS_SHOWN_POPUP"), isResting = new("GIFTS_REST");

    /// <summary>Whether the daily rewards and the gift for coming back are switched off, for tests and pictures.</summary>
    internal static bool IsResting { get => isResting.Value; set => isResting.Value = value; }

    public static bool HasShownPopup { get => hasShownPopup.Value; set => hasShownPopup.Value = value; }

    public static DateTime Today => ServerTimeManager.Today;

    /// <summary>The index of the next reward among the seven.</summary>
    public static int Day => days.Count % RewardCoins.Length;

    /// <summary>Whether the player can get today's reward. There's one a day.</summary>
    public static bool CanGetDailyReward() => !IsResting && !days.HasToday;

    public static bool GetReward(bool hasSeenVideo) => GetReward(Period.Day(), hasSeenVideo);

    /// <summary>
    /// Gives the player the next reward of the week for this day, doubled after a video. Returns false if the player already has the day's
    /// reward, or if the rewards are switched off.
    /// </summary>
    public static bool GetReward(int day, bool hasSeenVideo)
    {
        if (IsResting || days.Has(day)) return false;
        int coins = RewardCoins[Day] * (hasSeenVideo ? 2 : 1);
        Preferences.Together(() =>
        {
            days.Add(day);
            Goods.Grant("coin", coins, nameof(COFFREY_WHERE.daily_7reward), hasSeenVideo ? "daily7giftvideo" : "daily7gift",
                hasSeenVideo ? CoffreyStatus.EARN_AD : CoffreyStatus.EARN, willFly: true);
        });
        return true;
    }
}
