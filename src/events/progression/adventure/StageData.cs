namespace Zephra;

/// <summary>The number of levels to clear in one go, and the rewards in the chest behind them.</summary>
public sealed record StageData(int levelCount, params RewardInfo[] rewards);
