namespace Zephra;

/// <summary>
/// The result of a level, for the popup after it. The index counts levels from 0, or rounds in the golden cup. The reward is the number of
/// rubies for the first clear.
/// </summary>
public sealed record LevelEnd(int LevelIndex, bool IsClear, int StarCount, bool IsAlreadyClear = false, int Reward = 0)
{
    /// <summary>The level's number as players know it, from 1.</summary>
    public int Number => LevelIndex + 1;

    /// <summary>The kind of the level, which must be a main level.</summary>
    public LevelType Type => Root.Data.pack.levelRecords[LevelIndex].type;
}
