namespace Zephra;

/// <summary>A season of the pass, and how far the player has come in it. That is kept when the season is over.</summary>
public sealed class SeasonInfo
{
    static readonly Kept<int> counts = new("SEASONPASS_COUNT_");
    static readonly Kept<bool> isPremium = new("PREMIUM_PURCHASED"), isMet = new("SEASONPASS_MET");

    readonly PerPlayer<int> waiting = new();

    public SeasonInfo(int seasonNumber, (DateTime Start, DateTime End) time, SeasonStepData[] steps)
    {
        SeasonNumber = seasonNumber;
        (StartTime, EndTime) = time;
        var infos = new SeasonStepInfo[steps.Length];
        for (int i = 0; i < steps.Length; i++)
        {
            infos[i] = new(this, i, TotalGoalSum, steps[i]);
            TotalGoalSum += steps[i].goal;
        }
        StepInfos = infos;
    }

    public int SeasonNumber { get; }

    /// <summary>In the player's own time.</summary>
    public DateTime StartTime { get; }
    public DateTime EndTime { get; }

    public IReadOnlyList<SeasonStepInfo> StepInfos { get; }

    /// <summary>The badges that open all steps.</summary>
    public int TotalGoalSum { get; }

    /// <summary>The index of the last step.</summary>
    public int LastIndex => StepInfos.Count - 1;

    public bool IsOngoing(DateTime now) => StartTime <= now && now <= EndTime;

    // ---- Badges ----

    public bool IsPremium { get => isPremium.In(SeasonNumber).Value; set => isPremium.In(SeasonNumber).Value = value; }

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

    /// <summary>Badges for the next time that the player collects, until the program ends.</summary>
    public void AddTempCount(int badges)
    {
        if (!IsCompleted(SeasonCountType.CURRENT)) waiting.Value += badges;
    }

    /// <summary>Adds the badges that a clear has brought, and those that wait.</summary>
    public void Collect(int badges = 0)
    {
        int count = GetCount(SeasonCountType.CURRENT);
        if (count >= TotalGoalSum) return;
        SetCount(SeasonCountType.COLLECT, count);
        SetCount(SeasonCountType.CURRENT, Math.Min(count + waiting.Value + badges, TotalGoalSum));
        waiting.Value = 0;
    }

    /// <summary>The player has seen on the pass what he has collected.</summary>
    public void Achieve() => SetCount(SeasonCountType.PREVIOUS, GetCount(SeasonCountType.CURRENT));

    public bool HasMadeProgress => GetCount(SeasonCountType.PREVIOUS) < GetCount(SeasonCountType.CURRENT);

    // ---- Steps ----

    /// <summary>So many steps are open. The first one always is, and the last one opens with the one before it.</summary>
    public int GetOpenSteps(SeasonCountType type)
    {
        int count = GetCount(type), open = 0;
        while (open < StepInfos.Count && count >= StepInfos[open].GoalSum) open++;
        return open;
    }

    /// <summary>The first count opens steps that the second one doesn't.</summary>
    public bool IsStepUpgradable(SeasonCountType current, SeasonCountType previous) => GetOpenSteps(current) > GetOpenSteps(previous);

    /// <summary>From 1; null where there's none.</summary>
    public SeasonStepInfo? GetStepInfoByNumber(int stepNumber) => StepInfos.ElementAtOrDefault(stepNumber - 1);

    public bool IsCompleted(SeasonCountType type) => GetCount(type) >= TotalGoalSum;

    IEnumerable<SeasonStepRewardInfo> Rewards => StepInfos.SelectMany(static step => (SeasonStepRewardInfo[])[step.Free, step.Premium]);

    /// <summary>In the order of the steps.</summary>
    public IEnumerable<SeasonStepRewardInfo> ClaimableRewards => Rewards.Where(static reward => reward.CanBeClaimed);

    /// <summary>The player has all that he can have.</summary>
    public bool IsAllClaimed =>
        Rewards.All(reward => reward.IsEmpty || reward.IsClaimed || reward.RewardType == RewardType.PREMIUM && !IsPremium);

    /// <summary>Forgets the season, as if the player had never taken part.</summary>
    public void Reset() => Preferences.Together(() =>
    {
        foreach (var reward in Rewards) reward.IsClaimed = false;
        IsPremium = isMet.In(SeasonNumber).Value = false;
        foreach (var type in Enum.GetValues<SeasonCountType>()) SetCount(type, 0);
    });
}
