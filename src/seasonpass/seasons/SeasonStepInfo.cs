namespace Zephra;

/// <summary>
/// A step of a season, which a player reaches with badges. `start` is the number of badges that all steps before it take.
/// </summary>
public sealed class SeasonStepInfo
{
    readonly int start;

    public SeasonStepInfo(SeasonInfo season, int index, int start, SeasonStepData data)
    {
        this.start = start;
        ParentSeasonInfo = season;
        StepIndex = index;
        Goal = data.goal;
        (Free, Premium) = (new(this, RewardType.FREE, data.free), new(this, RewardType.PREMIUM, data.premium));
    }

    public SeasonInfo ParentSeasonInfo { get; }

    /// <summary>The step's index, from 0. It's also the number that players see.</summary>
    public int StepIndex { get; }

    /// <summary>The step's number, from 1, for methods that look up a step. Players never see it.</summary>
    public int StepNumber => StepIndex + 1;

    /// <summary>The step before this one; null for the first.</summary>
    public SeasonStepInfo? PreviousStep => ParentSeasonInfo.GetStepInfoByNumber(StepIndex);

    /// <summary>Whether this is the last step, which has a reward only for players who have bought the pass.</summary>
    public bool IsBonus => StepIndex == ParentSeasonInfo.LastIndex;

    /// <summary>The number of badges from the previous step to this one.</summary>
    public int Goal { get; }

    /// <summary>The total number of badges that opens this step.</summary>
    public int GoalSum => start + Goal;

    /// <summary>Returns how many of the given badges count for this step.</summary>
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
