namespace Zephra;

/// <summary>How many levels are to be cleared in one go, and what is in the chest behind them.</summary>
public sealed record StageData(int levelCount, params RewardInfo[] rewards);
