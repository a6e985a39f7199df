namespace Zephra;

/// <summary>Logs how players get on with the season pass, and at which levels they reach its steps.</summary>
public static class PremiumPassLogger
{
    /// <summary>
    /// The levels that are stored for each season: the player's level when the season began for them, and the levels at which the latest
    /// step and the step before it were opened.
    /// </summary>
    public enum UserLevelType { SeasonStart, CurrentTierUnlock, LastTierUnlock }

    static readonly Kept<string> levels = new("PremiumPass_Level_", "");

    /// <summary>
    /// Returns the name of a level, such as "normal_41". If none is stored yet and the pass is open to the player, first stores the level
    /// that was played last.
    /// </summary>
    public static string GetUserLevel(UserLevelType type, SeasonInfo season)
    {
        if (NeedToSaveInAdvance(type, season)) SetUserLevel(type, LevelRoot.LastPlayedLevel, season);
        return levels[type].In(season.SeasonNumber).Value;
    }

    public static bool NeedToSaveInAdvance(UserLevelType type, SeasonInfo season) =>
        levels[type].In(season.SeasonNumber).Value == "" && PremiumPassManager.IsUnlocked;

    public static void SetUserLevel(UserLevelType type, string level, SeasonInfo season) =>
        levels[type].In(season.SeasonNumber).Value = level;

    public static void UpdateLevelDataParamsWhenTierUnlock(SeasonInfo season)
    {
        GetUserLevel(UserLevelType.SeasonStart, season);
        SetUserLevel(UserLevelType.LastTierUnlock, GetUserLevel(UserLevelType.CurrentTierUnlock, season), season);
        SetUserLevel(UserLevelType.CurrentTierUnlock, LevelRoot.LastPlayedLevel, season);
    }

    public static void Reset(SeasonInfo season)
    {
        foreach (var type in Enum.GetValues<UserLevelType>()) SetUserLevel(type, "", season);
    }

    public static void SendStageUnlockLog(SeasonInfo season, int stepIndex) => SendCustomLog(season, $"stage{stepIndex}_unlock", "");

    public static void SendBonusClaimLog(SeasonInfo season) => SendCustomLog(season, "bonusreward_claim", nameof(RewardType.PREMIUM));

    public static void SendStageClaimLog(SeasonInfo season, int stepIndex, string what) =>
        SendCustomLog(season, $"stage{stepIndex}_claim", what.ToLowerInvariant());

    public static void SendPurchaseLog(SeasonInfo season, string where) => SendCustomLog(season, "Purchase", where);

    public static void SendCustomLog(SeasonInfo season, string behaviour, string what) => AnalyticsHelper.LogEvent("Premiumpass",
        season.IsPremium ? 1 : 0, behaviour, what, season.GetOpenSteps(SeasonCountType.CURRENT) - 1,
        GetUserLevel(UserLevelType.SeasonStart, season),
        GetUserLevel(UserLevelType.CurrentTierUnlock, season),
        GetUserLevel(UserLevelType.LastTierUnlock, season));
}
