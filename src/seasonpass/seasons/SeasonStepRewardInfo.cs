namespace Zephra;

/// <summary>The rewards of a step on one track. They are claimed together.</summary>
public sealed class SeasonStepRewardInfo(SeasonStepInfo step, RewardType type, RewardInfo[] rewards)
{
    /// <summary>
    /// The claimed steps of each season and track, with a digit for each step: "1101" if the first, second and fourth are claimed.
    /// </summary>
    static readonly Kept<string> claims = new("SEASONPASS_CLAIM_", "");

    public SeasonStepInfo ParentStepInfo => step;
    public RewardType RewardType => type;
    public IReadOnlyList<RewardInfo> RewardDatas => rewards;

    /// <summary>Whether the step has no reward on this track.</summary>
    public bool IsEmpty => rewards.Length == 0;

    Kept<string> Claims => claims[type].In(step.ParentSeasonInfo.SeasonNumber);

    public bool IsClaimed
    {
        get => !IsEmpty && Claims.Value.ElementAtOrDefault(step.StepIndex) == '1';
        set
        {
            if (IsEmpty) return;
            char[] digits = Claims.Value.PadRight(step.StepIndex + 1, '0').ToCharArray();
            digits[step.StepIndex] = value ? '1' : '0';
            Claims.Value = new string(digits).TrimEnd('0');
        }
    }

    public void Claim() => IsClaimed = true;
    public void Reset() => IsClaimed = false;

    public bool IsLocked(SeasonCountType count = SeasonCountType.CURRENT) => type == RewardType.PREMIUM && !step.ParentSeasonInfo.IsPremium
        || step.ParentSeasonInfo.GetCount(count) < step.GoalSum;

    public bool CanBeClaimed(SeasonCountType count = SeasonCountType.CURRENT) => !IsEmpty && !IsClaimed && !IsLocked(count);
}
