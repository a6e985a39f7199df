namespace Zephra;

/// <summary>Rubies for coming by: seven days, one after the other, however many lie between.</summary>
public static class Daily7RewardManager
{
    public static readonly int[] RewardCoins = [5, 5, 10, 10, 15, 15, 30];

    /// <summary>The days on which the player has had his reward.</summary>
    internal static readonly KeptDays days = new("DAILY_REWARD_DAYS");

    static readonly Kept<bool> hasShownPopup = new("REWARD7_HAS_SHOWN_POPUP"), isResting = new("GIFTS_REST");

    /// <summary>For tests and pictures: nobody is given anything for coming by.</summary>
    internal static bool IsResting { get => isResting.Value; set => isResting.Value = value; }

    public static bool HasShownPopup { get => hasShownPopup.Value; set => hasShownPopup.Value = value; }

    public static DateTime Today => ServerTimeManager.Today;

    /// <summary>Which of the seven is next, from 0.</summary>
    public static int Day => days.Count % RewardCoins.Length;

    /// <summary>Once a day.</summary>
    public static bool CanGetDailyReward() => !IsResting && !days.HasToday;

    public static bool GetReward(bool hasSeenVideo) => GetReward(Period.Day(), hasSeenVideo);

    /// <summary>The rubies of a day, which may be over. False where they are the player's already. A video doubles them.</summary>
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
