namespace Zephra;

/// <summary>A step of a season, which a player reaches with badges. The start is the sum of all steps before it.</summary>
public sealed class SeasonStepInfo
{
    readonly int start;

    public SeasonStepInfo(SeasonInfo season, int index, int start, SeasonStepData data)
    {
        this.start = start;
        (ParentSeasonInfo, StepIndex, Goal) = (season, index, data.goal);
        (Free, Premium) = (new(this, RewardType.FREE, data.free), new(this, RewardType.PREMIUM, data.premium));
    }

    public SeasonInfo ParentSeasonInfo { get; }

    /// <summary>From 0, which is also what the player calls it.</summary>
    public int StepIndex { get; }

    /// <summary>From 1.</summary>
    public int StepNumber => StepIndex + 1;

    /// <summary>Null for the first.</summary>
    public SeasonStepInfo? PreviousStep => ParentSeasonInfo.GetStepInfoByNumber(StepIndex);

    /// <summary>The last one, with a prize for those who have bought the pass.</summary>
    public bool IsBonus => StepIndex == ParentSeasonInfo.LastIndex;

    /// <summary>Badges beyond the step before it.</summary>
    public int Goal { get; }

    /// <summary>With so many badges in all it's open.</summary>
    public int GoalSum => start + Goal;

    /// <summary>How many of the badges count for this step.</summary>
    public int GetStepLocalCount(int badges) => Math.Clamp(badges - start, 0, Goal);
    public int CurrentLocalCount => GetStepLocalCount(ParentSeasonInfo.CurrentCount);

    public SeasonStepRewardInfo Free { get; }
    public SeasonStepRewardInfo Premium { get; }

    public SeasonStepRewardInfo GetStepRewardInfo(RewardType type) => type == RewardType.FREE ? Free : Premium;

    public bool IsEmpty(RewardType type) => GetStepRewardInfo(type).IsEmpty;
    public bool CanBeClaimed(RewardType type) => GetStepRewardInfo(type).CanBeClaimed();
    public bool IsClaimed(RewardType type) => GetStepRewardInfo(type).IsClaimed;
    public void Claim(RewardType type) => GetStepRewardInfo(type).Claim();

    public void Reset()
    {
        Free.Reset();
        Premium.Reset();
    }
}
