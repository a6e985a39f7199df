namespace Zephra;

/// <summary>
/// The result of a level, and what the player had reached in it before. The endless mode always ends with a loss: there, a clear means a
/// new record.
/// </summary>
public sealed record GameResult(LevelData Level, int PlayedLevelIndex, bool IsClear, int StarCount)
{
    readonly int oldStars = Level.record.starCount;

    public GameMode Mode { get; } = GameMode.Current;
    public bool WasClear { get; } = Level.record.isClear;
    public int Medals { get; } = MedalRushManager.MedalRushCount;

    /// <summary>The level's number, from 1.</summary>
    public int LevelNumber => Level.index + 1;
    public WinInfo WinInfo => IsClear ? WinInfo.WIN : WinInfo.FAIL;

    /// <summary>
    /// Whether the player had cleared the level before. Only main levels can be played again, and they bring only what they haven't brought
    /// yet.
    /// </summary>
    public bool IsAlreadyClear => WasClear && Mode.IsMain;
    public int WonStars => Math.Max(0, Mode.IsMain ? StarCount - oldStars : StarCount);

    /// <summary>Whether the level belongs to a pack. Levels that are tried out in the editor don't, and nothing of them is saved.</summary>
    public bool IsOfPack => Level.key != "";

    /// <summary>Whether this is a first clear that brings rubies.</summary>
    public bool HasReward => Mode.IsMain && IsOfPack && IsClear && !WasClear && Level.reward > 0;

    /// <summary>The values that the popup after the level shows.</summary>
    public LevelEnd End => new(PlayedLevelIndex, IsClear, StarCount, IsAlreadyClear, Level.reward);
}
