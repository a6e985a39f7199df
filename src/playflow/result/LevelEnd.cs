namespace Zephra;

/// <summary>
/// How a level has ended, for the popup after it. The index is from 0, in the golden cup that of the round. The reward, in coins, is for
/// the first clear.
/// </summary>
public sealed record LevelEnd(int LevelIndex, bool IsClear, int StarCount, bool IsAlreadyClear = false, int Reward = 0)
{
    /// <summary>The level's number, as players count.</summary>
    public int Number => LevelIndex + 1;

    /// <summary>Only for a main level.</summary>
    public LevelType Type => Root.Data.pack.levelRecords[LevelIndex].type;
}
