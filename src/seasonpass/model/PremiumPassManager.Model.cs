/*
 * Answers other code's questions about a season by passing them on to its SeasonInfo. Nearly every
 * method takes an optional season and resolves it through GetSeasonInfo, which falls back on
 * CurrentSeasonInfo. If that is null too, the answer is a neutral one such as 0, false or null, so
 * callers needn't check first. The methods that add or settle badges also do nothing until the
 * pass is unlocked.
 */
namespace Zephra;

/// <summary>What can be asked of every season, and done to it. Where none is named it's the player's own.</summary>
public static partial class PremiumPassManager
{
    // ---- Seasons ----

    /// <summary>In place of the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData) => SeasonInfoManager.Init(allSeasonData);

    public static SeasonInfo? GetSeasonInfo(SeasonInfo? season) => season ?? CurrentSeasonInfo;
    public static SeasonInfo? GetSeasonInfo(int seasonNumber) => SeasonInfoManager.GetSeasonInfo(seasonNumber);

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist) =>
        SeasonInfoManager.GetSeasonInfo(time, returnPreviousIfNotExist);

    /// <summary>-1 without one.</summary>
    public static int GetSeasonNumber(SeasonInfo? season) => season?.SeasonNumber ?? -1;

    /// <summary>
    /// NumberOfSeason raises the -1 to 0 before it's used for stored values.
    /// </summary>
    public static int CurrentSeasonNumber => GetSeasonNumber(CurrentSeasonInfo);

    /// <summary>
    /// Being within its time isn't enough: a season numbered below LowestPlayableSeasonNumber never
    /// counts as ongoing.
    /// </summary>
    public static bool IsOngoing(SeasonInfo? season = null) => GetSeasonInfo(season) is { } asked
        && asked.SeasonNumber >= LowestPlayableSeasonNumber && asked.TimeInfo.IsOngoing(Now);

    /// <summary>Its pass is bought.</summary>
    public static bool IsPremium(SeasonInfo? season = null) => GetSeasonInfo(season) is { IsPremium: true };

    /// <summary>
    /// Without a season the assignment is skipped silently.
    /// </summary>
    public static void SetPremium(bool isPremium, SeasonInfo? season = null) => GetSeasonInfo(season)?.IsPremium = isPremium;

    // ---- Badges ----

    public static int GetCount(SeasonCountType type, SeasonInfo? season = null) => GetSeasonInfo(season)?.GetCount(type) ?? 0;

    /// <summary>
    /// While the pass is locked the badges are dropped, not saved up for later.
    /// </summary>
    public static void AddTempCount(int badges, SeasonInfo? season = null)
    {
        if (IsUnlocked) GetSeasonInfo(season)?.AddTempCount(badges);
    }

    public static void Collect(SeasonInfo? season = null)
    {
        if (IsUnlocked) GetSeasonInfo(season)?.Collect();
    }

    /// <summary>The player has seen on the pass what he has collected.</summary>
    public static void Achieve(SeasonInfo? season = null)
    {
        if (IsUnlocked) GetSeasonInfo(season)?.UpdatePreviousCount();
    }

    public static bool HasMadeProgress(SeasonInfo? season = null) => GetSeasonInfo(season) is { HasMadeProgress: true };
    /// <summary>
    /// True without a season, unlike the other yes-or-no questions here: there's nothing left to
    /// complete.
    /// </summary>
    public static bool IsComplete(SeasonCountType type, SeasonInfo? season = null) => GetSeasonInfo(season)?.IsCompleted(type) ?? true;

    // ---- Steps ----

    public static SeasonStepInfo? CurrentLockStep => CurrentSeasonInfo?.CurrentLockStep;
    public static SeasonStepInfo? CurrentUnlockStep => CurrentSeasonInfo?.CurrentUnlockStep;
    public static SeasonStepInfo? PreviousLockStep => CurrentSeasonInfo?.PreviousLockStep;
    public static SeasonStepInfo? PreviousUnlockStep => CurrentSeasonInfo?.PreviousUnlockStep;

    /// <summary>
    /// The bonus step stands for the end of the pass, so having it as the unlocked step means that
    /// all are open. False if there's no such step.
    /// </summary>
    public static bool IsAllStepCurrentUnlock => CurrentUnlockStep is { IsBonus: true };
    public static bool IsAllStepPreviousUnlock => PreviousUnlockStep is { IsBonus: true };

    public static IReadOnlyList<SeasonStepInfo>? GetAllStepInfo(SeasonInfo? season = null) => GetSeasonInfo(season)?.StepInfos;
    public static int GetStepCount(SeasonInfo? season = null) => GetAllStepInfo(season)?.Count ?? 0;
    /// <summary>
    /// An index from zero: 10 steps give 9, and no season gives -1, so check it before indexing.
    /// </summary>
    public static int LastIndex => GetStepCount() - 1;

    public static SeasonStepInfo? GetStepInfoByNumber(int stepNumber, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.GetStepInfoByNumber(stepNumber);

    public static SeasonStepInfo? GetStepInfoByCount(SeasonCountType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.GetStepInfoByCount(type);

    public static SeasonStepInfo? GetLockStepInfo(SeasonCountType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.GetLockStepInfo(type);

    public static int GetStepGoalSum(int stepNumber, SeasonInfo? season = null) => GetSeasonInfo(season)?.GetStepGoalSum(stepNumber) ?? 0;

    /// <summary>
    /// Comparing with true turns the null of a missing season into false.
    /// </summary>
    public static bool IsStepUpgradable(SeasonCountType current, SeasonCountType previous, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.IsStepUpgradable(current, previous) == true;

    // ---- Prizes ----

    public static SeasonStepRewardInfo? GetStepRewardInfo(int stepNumber, RewardType type, SeasonInfo? season = null) =>
        GetStepInfoByNumber(stepNumber, season)?.GetStepRewardInfo(type);

    public static bool CanAnyStepRewardBeClaim(RewardType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.CanAnyStepRewardBeClaim(type) == true;

    /// <summary>
    /// Looks at all claimable rewards at once, where the overload above asks about a single track.
    /// </summary>
    public static bool CanAnyStepRewardBeClaim(SeasonInfo? season = null) => GetSeasonInfo(season)?.ClaimableRewards.Any() == true;

    /// <summary>
    /// False without a season, so a missing season doesn't pass for a finished one.
    /// </summary>
    public static bool IsAllClaimed(SeasonInfo? season = null) => GetSeasonInfo(season)?.IsAllClaimed() == true;
}
