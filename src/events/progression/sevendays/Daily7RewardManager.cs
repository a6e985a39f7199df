namespace Zephra;

/// <summary>Rubies for coming by: seven days, one after the other, however many lie between.</summary>
public static class Daily7RewardManager
{
    public static readonly int[] RewardCoins = [5, 5, 10, 10, 15, 15, 30];

    const string CountKey = "REARD7_GET_COUNT", RestKey = "GIFTS_REST";

    static readonly DateTimePrefs lastDay = new("REWARD7_GET_DAY");

    /// <summary>The rewards that the player has had.</summary>
    internal static int Count
    {
        get => Preferences.GetInt(CountKey);
        set => PrefsHelper.SetInt(CountKey, value);
    }

    /// <summary>Of the last one; null before the first.</summary>
    internal static DateTime? LastDay
    {
        get => lastDay.Get() is var day && day != default ? day : null;
        set => lastDay.Set(value!.Value);
    }

    /// <summary>For tests and pictures: nobody is given anything for coming by.</summary>
    internal static bool IsResting
    {
        get => Preferences.Has(RestKey);
        set => PrefsHelper.SetDone(RestKey, value);
    }

    /// <summary>Of the seven, from 0, the one that is next.</summary>
    public static int Day => Count % RewardCoins.Length;

    /// <summary>Once a day.</summary>
    public static bool CanGetDailyReward() => !IsResting && (LastDay is not { } last || ServerTimeManager.Today > last);

    /// <summary>False where today's are the player's already. A video doubles them.</summary>
    public static bool GetReward(bool hasSeenVideo)
    {
        if (!CanGetDailyReward()) return false;
        int coins = RewardCoins[Day] * (hasSeenVideo ? 2 : 1);
        Preferences.Together(() =>
        {
            (Count, LastDay) = (Count + 1, ServerTimeManager.Today);
            Goods.Grant("coin", coins, nameof(COFFREY_WHERE.daily_7reward), hasSeenVideo ? "daily7giftvideo" : "daily7gift",
                hasSeenVideo ? CoffreyStatus.EARN_AD : CoffreyStatus.EARN, willFly: true);
        });
        MirraneHelper.UploadClientData("gamedata");
        return true;
    }
}
