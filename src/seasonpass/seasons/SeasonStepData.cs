namespace Zephra;

/// <summary>
/// A step of a season: the number of badges from the previous step to this one, and the rewards of both tracks in the order in which
/// they're given.
/// </summary>
public sealed record SeasonStepData(int goal, RewardInfo[] free, RewardInfo[] premium);
