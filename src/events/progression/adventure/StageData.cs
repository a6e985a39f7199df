namespace Zephra;

/// <summary>So many levels to clear in one go, and what is in the chest behind them.</summary>
public sealed record StageData(int levelCount, params RewardInfo[] rewards);
