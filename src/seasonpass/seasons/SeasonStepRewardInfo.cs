namespace Zephra;

/// <summary>The prizes of a step on one track. They are claimed together.</summary>
public sealed class SeasonStepRewardInfo(SeasonStepInfo step, RewardType type, RewardInfo[] rewards)
{
    public SeasonStepInfo Step => step;
    public RewardType RewardType => type;
    public IReadOnlyList<RewardInfo> Rewards => rewards;

    /// <summary>The step has no prize on this track.</summary>
    public bool IsEmpty => rewards.Length == 0;

    string ClaimPrefKey => $"SEASONPASS_CLAIM_{step.Season.SeasonNumber}_{step.StepIndex + 1}_{type}";

    public bool IsClaimed
    {
        get => !IsEmpty && Preferences.GetInt(ClaimPrefKey) == 1;
        set
        {
            if (!IsEmpty) PrefsHelper.SetDone(ClaimPrefKey, value);
        }
    }

    public bool IsLocked =>
        type == RewardType.PREMIUM && !step.Season.IsPremium || step.Season.GetCount(SeasonCountType.CURRENT) < step.GoalSum;

    public bool CanBeClaimed => !IsEmpty && !IsClaimed && !IsLocked;
}
