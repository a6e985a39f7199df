namespace Zephra;

/// <summary>
/// A season pass: which season the player is in, what can be asked of every season, and done to it. Where none is named it's the player's
/// own. Each pass says when it's open, and what else a season's change and its end are to him:
/// <code>public sealed class PremiumPassManager : SeasonPassManagerModel&lt;PremiumPassManager></code>
/// </summary>
public abstract class SeasonPassManagerModel<T> : Singleton<T> where T : SeasonPassManagerModel<T>, new()
{
    static readonly PerRun<bool> useServerTime = new(static () => true), lockPreviousSeason = new();

    /// <summary>Null while the player is in the season that the calendar names.</summary>
    static readonly PerPlayer<SeasonInfo?> loaded = new();

    // ---- What each pass says ----

    /// <summary>The player has come far enough for it.</summary>
    protected virtual bool IsOpen => true;

    /// <summary>The season that is on isn't the one that he was in last.</summary>
    protected virtual bool HasChanged => LastPlayedSeasonNumber is > 0 and var last && GetSeasonNumber(NowSeasonInfo) is var now
        && now != last && (!LockPreviousSeason || now > last || now == -1);

    protected virtual void Forget(SeasonInfo season) => season.Reset();

    // ---- The season ----

    /// <summary>In place of the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData, SeasonInfo? seasonInfoToLoad = null)
    {
        SeasonInfoManager.Init(allSeasonData);
        LoadSeasonInfo(seasonInfoToLoad);
    }

    public static bool IsUnlocked => Instance.IsOpen;
    public static bool HasSeasonChanged => Instance.HasChanged;

    /// <summary>Whether the services' time says which season it is, or else the computer's own clock.</summary>
    public static bool UseServerTime { get => useServerTime.Value; set => useServerTime.Value = value; }

    /// <summary>
    /// Whether a season stays over for a player who has seen a later one. Usually it doesn't: he has come there by a wrong clock.
    /// </summary>
    public static bool LockPreviousSeason { get => lockPreviousSeason.Value; set => lockPreviousSeason.Value = value; }

    protected static bool KnowsTime => !UseServerTime || ServerTime.Instance.IsValidServerTime;
    protected static DateTime Now => UseServerTime ? ServerTimeManager.Now : Clock.Now;

    /// <summary>Null in a pause, and until the services have told the time.</summary>
    public static SeasonInfo? NowSeasonInfo => KnowsTime ? SeasonInfoManager.GetSeasonInfo(Now) : null;

    /// <summary>The one that the player collects for; in a pause the one before it.</summary>
    public static SeasonInfo? CurrentSeasonInfo => loaded.Value ?? NowSeasonInfo ?? LastPlayedSeasonInfo;

    /// <summary>
    /// Brings the player into a season until another one is loaded. With the one that is on, or with none, he goes on by the calendar.
    /// </summary>
    public static void LoadSeasonInfo(SeasonInfo? season)
    {
        loaded.Value = season == NowSeasonInfo ? null : season;
        Update();
    }

    /// <summary>Called when the date may have changed. The first prize of each season is the player's without a badge.</summary>
    public static void Update()
    {
        if (CanParticipate) CurrentSeasonInfo!.Meet();
    }

    /// <summary>Those that the player has seen, without any that haven't begun: the clock was wrong when he came to them.</summary>
    protected static IEnumerable<SeasonInfo> Met =>
        SeasonInfo.Met.Select(SeasonInfoManager.GetSeasonInfo).OfType<SeasonInfo>()
            .Where(static season => ServerTimeManager.IsCredible(season.StartTime));

    public static SeasonInfo? LastPlayedSeasonInfo => Met.LastOrDefault();

    /// <summary>-1 before his first.</summary>
    public static int LastPlayedSeasonNumber => GetSeasonNumber(LastPlayedSeasonInfo);

    /// <summary>Also of one that hasn't begun: he has seen it by a wrong clock.</summary>
    public static int HighestPlayedSeasonNumber => SeasonInfo.Met.LastOrDefault(-1);

    /// <summary>Those before it stay over, whatever the clock says.</summary>
    public static int LowestPlayableSeasonNumber => !LockPreviousSeason || HighestPlayedSeasonNumber is not (> 0 and var highest) ? 1
        : GetSeasonInfo(highest)?.EndTime < Now ? highest + 1 : highest;

    public static SeasonInfo? GetSeasonInfo(SeasonInfo? season) => season ?? CurrentSeasonInfo;
    public static SeasonInfo? GetSeasonInfo(int seasonNumber) => SeasonInfoManager.GetSeasonInfo(seasonNumber);

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist) =>
        SeasonInfoManager.GetSeasonInfo(time, returnPreviousIfNotExist);

    /// <summary>-1 without one.</summary>
    public static int GetSeasonNumber(SeasonInfo? season) => season?.SeasonNumber ?? -1;

    public static int CurrentSeasonNumber => GetSeasonNumber(CurrentSeasonInfo);

    public static bool IsOngoing(SeasonInfo? season = null) => GetSeasonInfo(season) is { } asked
        && asked.SeasonNumber >= LowestPlayableSeasonNumber && asked.TimeInfo.IsOngoing(Now);

    public static bool CanParticipate => IsUnlocked && IsOngoing();

    /// <summary>Its pass is bought.</summary>
    public static bool IsPremium(SeasonInfo? season = null) => GetSeasonInfo(season) is { IsPremium: true };

    public static void SetPremium(bool isPremium, SeasonInfo? season = null) => GetSeasonInfo(season)?.IsPremium = isPremium;

    /// <summary>As if the player had never taken part, nor been told of the pass.</summary>
    public static void ResetSeason(SeasonInfo? season = null)
    {
        if (GetSeasonInfo(season) is { } forgotten) Preferences.Together(() => Instance.Forget(forgotten));
    }

    // ---- Badges ----

    public static int GetCount(SeasonCountType type, SeasonInfo? season = null) => GetSeasonInfo(season)?.GetCount(type) ?? 0;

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
    public static bool IsComplete(SeasonCountType type, SeasonInfo? season = null) => GetSeasonInfo(season)?.IsCompleted(type) ?? true;

    // ---- Steps ----

    public static SeasonStepInfo? CurrentLockStep => CurrentSeasonInfo?.CurrentLockStep;
    public static SeasonStepInfo? CurrentUnlockStep => CurrentSeasonInfo?.CurrentUnlockStep;
    public static SeasonStepInfo? PreviousLockStep => CurrentSeasonInfo?.PreviousLockStep;
    public static SeasonStepInfo? PreviousUnlockStep => CurrentSeasonInfo?.PreviousUnlockStep;

    public static bool IsAllStepCurrentUnlock => CurrentUnlockStep is { IsBonus: true };
    public static bool IsAllStepPreviousUnlock => PreviousUnlockStep is { IsBonus: true };

    public static IReadOnlyList<SeasonStepInfo>? GetAllStepInfo(SeasonInfo? season = null) => GetSeasonInfo(season)?.StepInfos;
    public static int GetStepCount(SeasonInfo? season = null) => GetAllStepInfo(season)?.Count ?? 0;
    public static int LastIndex => GetStepCount() - 1;

    public static SeasonStepInfo? GetStepInfoByNumber(int stepNumber, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.GetStepInfoByNumber(stepNumber);

    public static SeasonStepInfo? GetStepInfoByCount(SeasonCountType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.GetStepInfoByCount(type);

    public static SeasonStepInfo? GetLockStepInfo(SeasonCountType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.GetLockStepInfo(type);

    public static int GetStepGoalSum(int stepNumber, SeasonInfo? season = null) => GetSeasonInfo(season)?.GetStepGoalSum(stepNumber) ?? 0;

    public static bool IsStepUpgradable(SeasonCountType current, SeasonCountType previous, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.IsStepUpgradable(current, previous) == true;

    // ---- Prizes ----

    public static SeasonStepRewardInfo? GetStepRewardInfo(int stepNumber, RewardType type, SeasonInfo? season = null) =>
        GetStepInfoByNumber(stepNumber, season)?.GetStepRewardInfo(type);

    public static bool CanAnyStepRewardBeClaim(RewardType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.CanAnyStepRewardBeClaim(type) == true;

    public static bool CanAnyStepRewardBeClaim(SeasonInfo? season = null) => GetSeasonInfo(season)?.ClaimableRewards.Any() == true;

    public static bool IsAllClaimed(SeasonInfo? season = null) => GetSeasonInfo(season)?.IsAllClaimed() == true;
}
