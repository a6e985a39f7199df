namespace Zephra;

/// <summary>How a main level has ended. Its index is from 0; the reward, in coins, is for the first clear.</summary>
public sealed record LevelEnd(int LevelIndex, bool IsClear, int StarCount, bool IsAlreadyClear = false, int Reward = 0)
{
    /// <summary>The level's number, as players count.</summary>
    public int Number => LevelIndex + 1;

    public LevelType Type => Root.Data.pack.levelRecords[LevelIndex].type;
}
