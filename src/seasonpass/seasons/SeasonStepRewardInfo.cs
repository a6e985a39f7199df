namespace Zephra;

/// <summary>The prizes of a step on one track. They are claimed together.</summary>
public sealed class SeasonStepRewardInfo(SeasonStepInfo step, RewardType type, RewardInfo[] rewards)
{
    /// <summary>A digit for each step of a track, such as "1101".</summary>
    static readonly Kept<string> claims = new("SEASONPASS_CLAIM_", "");

    public SeasonStepInfo Step => step;
    public RewardType RewardType => type;
    public IReadOnlyList<RewardInfo> Rewards => rewards;

    /// <summary>The step has no prize on this track.</summary>
    public bool IsEmpty => rewards.Length == 0;

    Kept<string> Claims => claims[type].In(step.Season.SeasonNumber);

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

    public bool IsLocked =>
        type == RewardType.PREMIUM && !step.Season.IsPremium || step.Season.GetCount(SeasonCountType.CURRENT) < step.GoalSum;

    public bool CanBeClaimed => !IsEmpty && !IsClaimed && !IsLocked;
}
