namespace Zephra;

/// <summary>A season of the pass and the player's progress in it, which is kept after the season's end.</summary>
public sealed class SeasonInfo
{
    static readonly Kept<int> counts = new("SEASONPASS_COUNT_");
    static readonly Kept<bool> isPremium = new("PREMIUM_PURCHASED"), isSeen = new("SEASONPASS_MET");

    readonly PerPlayer<int> waiting = new();
    readonly int totalGoalSum;

    public SeasonInfo(int seasonNumber, SeasonTimeInfo time, SeasonStepData[] steps)
    {
        SeasonNumber = seasonNumber;
        TimeInfo = time;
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

    /// <summary>Returns the number of badges that opens all steps.</summary>
    public int GetTotalGoalSum() => totalGoalSum;

    /// <summary>Returns the number of badges that opens the step of this number.</summary>
    public int GetStepGoalSum(int stepNumber) => GetStepInfoByNumber(stepNumber)?.GoalSum ?? 0;

    public int LastIndex => StepInfos.Count - 1;

    // ---- Badges ----

    /// <summary>Whether the player has the pass of a season.</summary>
    internal static Kept<bool> Premium(int seasonNumber) => isPremium.In(seasonNumber);

    public bool IsPremium { get => Premium(SeasonNumber).Value; set => Premium(SeasonNumber).Value = value; }

    /// <summary>The numbers of the seasons that the player has seen, in order.</summary>
    internal static IEnumerable<int> Seen => isSeen.Periods.Union(counts[SeasonCountType.CURRENT].Periods).Union(isPremium.Periods).Order();

    /// <summary>Stores that the player has seen the season.</summary>
    public void MarkAsSeen()
    {
        var isSeenNow = isSeen.In(SeasonNumber);
        if (!isSeenNow.Value) isSeenNow.Value = true;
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

    /// <summary>Keeps badges back until the next call of <see cref="Collect"/> adds them. They aren't saved.</summary>
    public void AddTempCount(int badges)
    {
        if (!IsCompleted(SeasonCountType.CURRENT)) waiting.Value += badges;
    }

    /// <summary>
    /// Adds the badges of a clear, and those from <see cref="AddTempCount"/>: at most as many as a whole season takes. So the total can
    /// become higher than the last step needs.
    /// </summary>
    public void Collect(int badges = 0)
    {
        if (IsCompleted(SeasonCountType.CURRENT)) return;
        CollectCount = CurrentCount;
        CurrentCount += Math.Min(waiting.Value + badges, totalGoalSum);
        waiting.Value = 0;
    }

    /// <summary>Marks all badges collected so far as seen on the pass.</summary>
    public void UpdatePreviousCount() => PreviousCount = CurrentCount;

    public bool HasMadeProgress => PreviousCount < CurrentCount;

    // ---- Steps ----

    /// <summary>
    /// Returns the number of open steps. The first step takes no badges, so it's always open. The last one takes none, either: it opens
    /// together with the one before.
    /// </summary>
    public int GetOpenSteps(SeasonCountType type)
    {
        int count = GetCount(type), open = 0;
        while (open < StepInfos.Count && count >= StepInfos[open].GoalSum) open++;
        return open;
    }

    /// <summary>Returns the step that the player is working on, or null if all are open.</summary>
    public SeasonStepInfo? GetLockStepInfo(SeasonCountType type) => StepInfos.ElementAtOrDefault(GetOpenSteps(type));

    /// <summary>Returns the last open step.</summary>
    public SeasonStepInfo? GetUnlockStepInfo(SeasonCountType type) => GetStepInfoByNumber(GetOpenSteps(type));

    /// <summary>Returns the step that the player is working on, or the last one if all are open.</summary>
    public SeasonStepInfo GetStepInfoByCount(SeasonCountType type) => GetLockStepInfo(type) ?? StepInfos[^1];

    public SeasonStepInfo? CurrentLockStep => GetLockStepInfo(SeasonCountType.CURRENT);
    public SeasonStepInfo? CurrentUnlockStep => GetUnlockStepInfo(SeasonCountType.CURRENT);
    public SeasonStepInfo? PreviousLockStep => GetLockStepInfo(SeasonCountType.PREVIOUS);
    public SeasonStepInfo? PreviousUnlockStep => GetUnlockStepInfo(SeasonCountType.PREVIOUS);

    /// <summary>Whether the first count of badges opens more steps than the second one.</summary>
    public bool IsStepUpgradable(SeasonCountType current, SeasonCountType previous) => GetOpenSteps(current) > GetOpenSteps(previous);

    /// <summary>Returns the step of a number, from 1, or null if there's none.</summary>
    public SeasonStepInfo? GetStepInfoByNumber(int stepNumber) => StepInfos.ElementAtOrDefault(stepNumber - 1);

    public bool IsCompleted(SeasonCountType type) => GetCount(type) >= totalGoalSum;

    IEnumerable<SeasonStepRewardInfo> Rewards => StepInfos.SelectMany(step => (SeasonStepRewardInfo[])[step.Free, step.Premium]);

    /// <summary>The rewards that the player can claim now, in the order of the steps.</summary>
    public IEnumerable<SeasonStepRewardInfo> ClaimableRewards => Rewards.Where(reward => reward.CanBeClaimed());

    /// <summary>Returns the first step with a reward to claim on the given track, or null if there's none.</summary>
    public SeasonStepInfo? GetNextClaimableStepInfo(RewardType type) =>
        ClaimableRewards.FirstOrDefault(reward => reward.RewardType == type)?.ParentStepInfo;

    public bool CanAnyStepRewardBeClaim(RewardType type) => GetNextClaimableStepInfo(type) != null;

    /// <summary>
    /// Whether the player has claimed all rewards of a track. Always true for the premium track if the pass hasn't been bought.
    /// </summary>
    public bool IsAllClaimed(RewardType type) => type == RewardType.PREMIUM && !IsPremium
        || StepInfos.Select(step => step.GetStepRewardInfo(type)).All(reward => reward.IsEmpty || reward.IsClaimed);

    public bool IsAllClaimed() => IsAllClaimed(RewardType.FREE) && IsAllClaimed(RewardType.PREMIUM);

    /// <summary>Resets the season, as if the player had never taken part.</summary>
    public void Reset() => Preferences.Together(() =>
    {
        foreach (var step in StepInfos) step.Reset();
        IsPremium = isSeen.In(SeasonNumber).Value = false;
        foreach (var type in Enum.GetValues<SeasonCountType>()) SetCount(type, 0);
    });
}
