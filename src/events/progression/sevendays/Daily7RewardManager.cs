namespace Zephra;

/// Rubies for coming by: seven days, one after the other, however many lie between.
public static class Daily7RewardManager
{
    public static readonly int[] RewardCoins = [5, 5, 10, 10, 15, 15, 30];

    const string DayKey = "REWARD7_GET_DAY", CountKey = "REARD7_GET_COUNT";

    /// Nothing is due before that day.
    internal static void RestUntil(DateTime day) => CommonFunc.SetTime(DayKey, day.AddDays(-1));

    /// Of the seven, from 0, the one that is next.
    public static int Day => Preferences.GetInt(CountKey) % RewardCoins.Length;

    /// Once a day.
    public static bool CanGetDailyReward() =>
        !Preferences.Has(DayKey) || ServerTimeManager.Today > CommonFunc.GetTime(DayKey, ServerTimeManager.Today);

    /// False where today's are the player's already. A video doubles them.
    public static bool GetReward(bool hasSeenVideo)
    {
        if (!CanGetDailyReward()) return false;
        int coins = RewardCoins[Day] * (hasSeenVideo ? 2 : 1);
        Preferences.Together(() =>
        {
            Preferences.SetInt(CountKey, Preferences.GetInt(CountKey) + 1);
            CommonFunc.SetTime(DayKey, ServerTimeManager.Today);
            Goods.Grant("coin", coins, nameof(COFFREY_WHERE.daily_7reward), hasSeenVideo ? "daily7giftvideo" : "daily7gift",
                hasSeenVideo ? CoffreyStatus.EARN_AD : CoffreyStatus.EARN, willFly: true);
        });
        return true;
    }
}
