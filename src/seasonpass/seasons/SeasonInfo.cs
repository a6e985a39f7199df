namespace Zephra;

/// <summary>A season of the pass, and how far the player has come in it. That is kept when the season is over.</summary>
public sealed class SeasonInfo
{
    static readonly Kept<int> counts = new("SEASONPASS_COUNT_");
    static readonly Kept<bool> isPremium = new("PREMIUM_PURCHASED"), isMet = new("SEASONPASS_MET");

    readonly PerPlayer<int> waiting = new();
    readonly int totalGoalSum;

    public SeasonInfo(int seasonNumber, SeasonTimeInfo time, SeasonStepData[] steps)
    {
        (SeasonNumber, TimeInfo) = (seasonNumber, time);
        var infos = new SeasonStepInfo[steps.Length];
        for (int i = 0; i < steps.Length; i++)
        {
            infos[i] = new(this, i, totalGoalSum, steps[i]);
            totalGoalSum += steps[i].goal;
        }
        StepInfos = infos;
    }

    public int SeasonNumber { get; }

    public SeasonTimeInfo TimeInfo { get; }
    public DateTime StartTime => TimeInfo.StartTime;
    public DateTime EndTime => TimeInfo.EndTime;

    public IReadOnlyList<SeasonStepInfo> StepInfos { get; }

    /// <summary>The badges that open all steps.</summary>
    public int GetTotalGoalSum() => totalGoalSum;

    /// <summary>The badges that open so many steps.</summary>
    public int GetStepGoalSum(int stepNumber) => GetStepInfoByNumber(stepNumber)?.GoalSum ?? 0;

    /// <summary>The index of the last step.</summary>
    public int LastIndex => StepInfos.Count - 1;

    // ---- Badges ----

    /// <summary>The player has bought that season's pass.</summary>
    internal static Kept<bool> Premium(int seasonNumber) => isPremium.In(seasonNumber);

    public bool IsPremium { get => Premium(SeasonNumber).Value; set => Premium(SeasonNumber).Value = value; }

    /// <summary>The numbers of those that the player has seen, the earliest first.</summary>
    internal static IEnumerable<int> Met => isMet.Periods.Union(counts[SeasonCountType.CURRENT].Periods).Union(isPremium.Periods).Order();

    /// <summary>The player was there while it was on, with the pass open to him.</summary>
    public void Meet()
    {
        var isMetNow = isMet.In(SeasonNumber);
        if (!isMetNow.Value) isMetNow.Value = true;
    }

    public int GetCount(SeasonCountType type) =>
        type == SeasonCountType.TEMP_COLLECT ? waiting.Value : Math.Max(0, counts[type].In(SeasonNumber).Value);

    void SetCount(SeasonCountType type, int count)
    {
        if (type == SeasonCountType.TEMP_COLLECT) waiting.Value = count;
        else counts[type].In(SeasonNumber).Value = count;
    }

    public int CurrentCount { get => GetCount(SeasonCountType.CURRENT); set => SetCount(SeasonCountType.CURRENT, value); }
    public int PreviousCount { get => GetCount(SeasonCountType.PREVIOUS); set => SetCount(SeasonCountType.PREVIOUS, value); }
    public int CollectCount { get => GetCount(SeasonCountType.COLLECT); set => SetCount(SeasonCountType.COLLECT, value); }
    public int TempCollectCount => waiting.Value;

    /// <summary>Badges for the next time that the player collects, until the program ends.</summary>
    public void AddTempCount(int badges)
    {
        if (!IsCompleted(SeasonCountType.CURRENT)) waiting.Value += badges;
    }

    /// <summary>
    /// Adds the badges that a clear has brought, and those that wait. The last ones may bring the player above what opens all steps.
    /// </summary>
    public void Collect(int badges = 0)
    {
        if (IsCompleted(SeasonCountType.CURRENT)) return;
        CollectCount = CurrentCount;
        CurrentCount += Math.Min(waiting.Value + badges, totalGoalSum);
        waiting.Value = 0;
    }

    /// <summary>The player has seen on the pass what he has collected.</summary>
    public void UpdatePreviousCount() => PreviousCount = CurrentCount;

    public bool HasMadeProgress => PreviousCount < CurrentCount;

    // ---- Steps ----

    /// <summary>So many steps are open. The first one always is, and the last one opens with the one before it.</summary>
    public int GetOpenSteps(SeasonCountType type)
    {
        int count = GetCount(type), open = 0;
        while (open < StepInfos.Count && count >= StepInfos[open].GoalSum) open++;
        return open;
    }

    /// <summary>The one that the player works on; null where all are open.</summary>
    public SeasonStepInfo? GetLockStepInfo(SeasonCountType type) => StepInfos.ElementAtOrDefault(GetOpenSteps(type));

    /// <summary>The last one that is open.</summary>
    public SeasonStepInfo? GetUnlockStepInfo(SeasonCountType type) => GetStepInfoByNumber(GetOpenSteps(type));

    /// <summary>The one that the player works on, or else the last.</summary>
    public SeasonStepInfo GetStepInfoByCount(SeasonCountType type) => GetLockStepInfo(type) ?? StepInfos[^1];

    public SeasonStepInfo? CurrentLockStep => GetLockStepInfo(SeasonCountType.CURRENT);
    public SeasonStepInfo? CurrentUnlockStep => GetUnlockStepInfo(SeasonCountType.CURRENT);
    public SeasonStepInfo? PreviousLockStep => GetLockStepInfo(SeasonCountType.PREVIOUS);
    public SeasonStepInfo? PreviousUnlockStep => GetUnlockStepInfo(SeasonCountType.PREVIOUS);

    /// <summary>The first count opens steps that the second one doesn't.</summary>
    public bool IsStepUpgradable(SeasonCountType current, SeasonCountType previous) => GetOpenSteps(current) > GetOpenSteps(previous);

    /// <summary>From 1; null where there's none.</summary>
    public SeasonStepInfo? GetStepInfoByNumber(int stepNumber) => StepInfos.ElementAtOrDefault(stepNumber - 1);

    public bool IsCompleted(SeasonCountType type) => GetCount(type) >= totalGoalSum;

    IEnumerable<SeasonStepRewardInfo> Rewards => StepInfos.SelectMany(static step => (SeasonStepRewardInfo[])[step.Free, step.Premium]);

    /// <summary>In the order of the steps.</summary>
    public IEnumerable<SeasonStepRewardInfo> ClaimableRewards => Rewards.Where(static reward => reward.CanBeClaimed());

    /// <summary>Null where none waits on that track.</summary>
    public SeasonStepInfo? GetNextClaimableStepInfo(RewardType type) =>
        ClaimableRewards.FirstOrDefault(reward => reward.RewardType == type)?.ParentStepInfo;

    public bool CanAnyStepRewardBeClaim(RewardType type) => GetNextClaimableStepInfo(type) != null;

    /// <summary>The player has all that he can have on a track.</summary>
    public bool IsAllClaimed(RewardType type) => type == RewardType.PREMIUM && !IsPremium
        || StepInfos.Select(step => step.GetStepRewardInfo(type)).All(static reward => reward.IsEmpty || reward.IsClaimed);

    public bool IsAllClaimed() => IsAllClaimed(RewardType.FREE) && IsAllClaimed(RewardType.PREMIUM);

    /// <summary>Forgets the season, as if the player had never taken part.</summary>
    public void Reset() => Preferences.Together(() =>
    {
        foreach (var step in StepInfos) step.Reset();
        IsPremium = isMet.In(SeasonNumber).Value = false;
        foreach (var type in Enum.GetValues<SeasonCountType>()) SetCount(type, 0);
    });
}
