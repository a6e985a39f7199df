namespace Zephra;

/// <summary>A survey about the game, answered in the browser, for some rubies. There's none at the moment.</summary>
public static class SurveyManager
{
    public const int RewardCoins = 10;

    static readonly Kept<bool> isAnswered = new("SURVEY_STATE");

    static readonly DateTime endDate = new(2021, 2, 16, 23, 59, 59);

    public static bool CanShow() => false;

    public static TimeSpan GetRemainDate() => endDate - ServerTimeManager.Now;

    public static string GetSurveyLink() => ConfigManager.Get("survey", "url", "");

    /// <summary>Gives the player the rubies. The caller has to let them fly to their counter.</summary>
    public static void GetReward() => Preferences.Together(() =>
    {
        isAnswered.Value = true;
        Goods.Grant("coin", RewardCoins, nameof(COFFREY_WHERE.survey), "survey", CoffreyStatus.EARN_AD, willFly: true);
    });
}
