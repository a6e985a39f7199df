namespace Zephra;

/// <summary>
/// A step of a season: how many badges it takes beyond the step before it, and the prizes of both tracks in the order in which they're
/// given.
/// </summary>
public sealed record SeasonStepData(int goal, RewardInfo[] free, RewardInfo[] premium);
