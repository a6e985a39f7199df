namespace Zephra;

/// <summary>
/// The base of season passes. It finds the player's season, and reads and changes the progress in it. Methods that take a season use the
/// player's own if it's null. A derived class decides when the pass is open, when a season counts as changed, and what a reset forgets:
/// <code>public sealed class PremiumPassManager : SeasonPassManagerModel&lt;PremiumPassManager></code>
/// </summary>
public abstract class SeasonPassManagerModel<T> : Singleton<T> where T : SeasonPassManagerModel<T>, new()
{
    static readonly PerRun<bool> useServerTime = new(() => true), lockPreviousSeason = new();

    /// <summary>The season that <see cref="LoadSeasonInfo"/> has set; null if the date decides which season the player is in.</summary>
    static readonly PerPlayer<SeasonInfo?> loaded = new();

    // ---- What each pass defines ----

    /// <summary>Whether the player has come far enough to take part.</summary>
    protected virtual bool IsOpen => true;

    /// <summary>
    /// Whether the player has seen a season, but the last one seen isn't on now. With <see cref="LockPreviousSeason"/> this is false if an
    /// earlier season is on.
    /// </summary>
    protected virtual bool HasChanged
    {
        get
        {
            int last = LastPlayedSeasonNumber;
            if (last <= 0) return false;
            int now = GetSeasonNumber(NowSeasonInfo);
            bool isEarlier = now != -1 && now < last;
            return now != last && !(isEarlier && LockPreviousSeason);
        }
    }

    protected virtual void Forget(SeasonInfo season) => season.Reset();

    // ---- The season ----

    /// <summary>Replaces the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData, SeasonInfo? seasonInfoToLoad = null)
    {
        SeasonInfoManager.Init(allSeasonData);
        LoadSeasonInfo(seasonInfoToLoad);
    }

    public static bool IsUnlocked => Instance.IsOpen;
    public static bool HasSeasonChanged => Instance.HasChanged;

    /// <summary>Whether the season depends on the services' time, not on the computer's clock.</summary>
    public static bool UseServerTime { get => useServerTime.Value; set => useServerTime.Value = value; }

    /// <summary>
    /// Whether a player who has seen a season is locked out of earlier ones. Off by default: the later season may have been seen only
    /// because of a wrong clock.
    /// </summary>
    public static bool LockPreviousSeason { get => lockPreviousSeason.Value; set => lockPreviousSeason.Value = value; }

    protected static bool KnowsTime => !UseServerTime || ServerTime.Instance.IsValidServerTime;
    protected static DateTime Now => UseServerTime ? ServerTimeManager.Now : Clock.Now;

    /// <summary>
    /// The season that is on by the calendar. Null in a pause between seasons, and until the services have told the time.
    /// </summary>
    public static SeasonInfo? NowSeasonInfo => KnowsTime ? SeasonInfoManager.GetSeasonInfo(Now) : null;

    /// <summary>The season for which the player collects badges. In a pause between seasons it's the player's last one.</summary>
    public static SeasonInfo? CurrentSeasonInfo => loaded.Value ?? NowSeasonInfo ?? LastPlayedSeasonInfo;

    /// <summary>
    /// Makes a season the player's current one until the next call. If it's null or the season that is on, the date decides again which
    /// season is current.
    /// </summary>
    public static void LoadSeasonInfo(SeasonInfo? season)
    {
        loaded.Value = season == NowSeasonInfo ? null : season;
        Update();
    }

    /// <summary>
    /// Marks the season that is on as seen. From then on the player can claim its first reward, which takes no badges, even after the
    /// season's end. Called when the date may have changed.
    /// </summary>
    public static void Update()
    {
        if (CanParticipate) CurrentSeasonInfo!.MarkAsSeen();
    }

    /// <summary>
    /// The seasons that the player has seen, without those that haven't begun yet: these were seen only because of a wrong clock.
    /// </summary>
    protected static IEnumerable<SeasonInfo> Seen =>
        SeasonInfo.Seen.Select(SeasonInfoManager.GetSeasonInfo).OfType<SeasonInfo>()
            .Where(season => ServerTimeManager.IsCredible(season.StartTime));

    public static SeasonInfo? LastPlayedSeasonInfo => Seen.LastOrDefault();

    /// <summary>The number of the player's last season; -1 if there was none.</summary>
    public static int LastPlayedSeasonNumber => GetSeasonNumber(LastPlayedSeasonInfo);

    /// <summary>The highest number of all seasons that the player has seen, including those seen only because of a wrong clock.</summary>
    public static int HighestPlayedSeasonNumber => SeasonInfo.Seen.LastOrDefault(-1);

    /// <summary>
    /// The number of the first season that the player can still play: 1, or with <see cref="LockPreviousSeason"/> the latest season that
    /// they have seen. If that one is over, it's the next.
    /// </summary>
    public static int LowestPlayableSeasonNumber
    {
        get
        {
            int highest = HighestPlayedSeasonNumber;
            if (!LockPreviousSeason || highest <= 0) return 1;
            bool isOver = GetSeasonInfo(highest)?.EndTime < Now;
            return isOver ? highest + 1 : highest;
        }
    }

    public static SeasonInfo? GetSeasonInfo(SeasonInfo? season) => season ?? CurrentSeasonInfo;
    public static SeasonInfo? GetSeasonInfo(int seasonNumber) => SeasonInfoManager.GetSeasonInfo(seasonNumber);

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist) =>
        SeasonInfoManager.GetSeasonInfo(time, returnPreviousIfNotExist);

    /// <summary>Returns the season's number, or -1 for null.</summary>
    public static int GetSeasonNumber(SeasonInfo? season) => season?.SeasonNumber ?? -1;

    public static int CurrentSeasonNumber => GetSeasonNumber(CurrentSeasonInfo);

    public static bool IsOngoing(SeasonInfo? season = null) => GetSeasonInfo(season) is { } asked
        && asked.SeasonNumber >= LowestPlayableSeasonNumber && asked.TimeInfo.IsOngoing(Now);

    public static bool CanParticipate => IsUnlocked && IsOngoing();

    /// <summary>Whether the player has the pass of the season.</summary>
    public static bool IsPremium(SeasonInfo? season = null) => GetSeasonInfo(season) is { IsPremium: true };

    public static void SetPremium(bool isPremium, SeasonInfo? season = null) => GetSeasonInfo(season)?.IsPremium = isPremium;

    /// <summary>Forgets all that the player has done in the season, and that the pass was shown.</summary>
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

    /// <summary>Marks all badges collected so far as seen on the pass.</summary>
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

    // ---- Rewards ----

    public static SeasonStepRewardInfo? GetStepRewardInfo(int stepNumber, RewardType type, SeasonInfo? season = null) =>
        GetStepInfoByNumber(stepNumber, season)?.GetStepRewardInfo(type);

    public static bool CanAnyStepRewardBeClaim(RewardType type, SeasonInfo? season = null) =>
        GetSeasonInfo(season)?.CanAnyStepRewardBeClaim(type) == true;

    public static bool CanAnyStepRewardBeClaim(SeasonInfo? season = null) => GetSeasonInfo(season)?.ClaimableRewards.Any() == true;

    public static bool IsAllClaimed(SeasonInfo? season = null) => GetSeasonInfo(season)?.IsAllClaimed() == true;
}
