namespace Zephra;

/// <summary>A step of a season, which a player reaches with badges. The start is the sum of all steps before it.</summary>
public sealed class SeasonStepInfo
{
    readonly int start;

    public SeasonStepInfo(SeasonInfo season, int index, int start, SeasonStepData data)
    {
        this.start = start;
        (Season, StepIndex, Goal) = (season, index, data.goal);
        (Free, Premium) = (new(this, RewardType.FREE, data.free), new(this, RewardType.PREMIUM, data.premium));
    }

    public SeasonInfo Season { get; }

    /// <summary>From 0, which is also what the player calls it.</summary>
    public int StepIndex { get; }

    /// <summary>Null for the first.</summary>
    public SeasonStepInfo? PreviousStep => Season.GetStepInfoByNumber(StepIndex);

    /// <summary>The last one, with a prize for those who have bought the pass.</summary>
    public bool IsBonus => StepIndex == Season.LastIndex;

    /// <summary>Badges beyond the step before it.</summary>
    public int Goal { get; }

    /// <summary>With so many badges in all it's open.</summary>
    public int GoalSum => start + Goal;

    /// <summary>How many of the badges count for this step.</summary>
    public int GetLocalCount(int badges) => Math.Clamp(badges - start, 0, Goal);

    public SeasonStepRewardInfo Free { get; }
    public SeasonStepRewardInfo Premium { get; }

    public SeasonStepRewardInfo this[RewardType type] => type == RewardType.FREE ? Free : Premium;
}
