namespace Zephra;

/// <summary>
/// How a level has ended, and what it was to the player before. In the endless mode, which ends with a full board, a clear is a new record.
/// </summary>
public sealed record GameResult(LevelData Level, int PlayedLevelIndex, bool IsClear, int StarCount)
{
    readonly int oldStars = Level.record.starCount;

    public GameMode Mode { get; } = GameMode.Current;
    public bool WasClear { get; } = Level.record.isClear;
    public int Medals { get; } = MedalRushManager.MedalRushCount;

    /// <summary>From 1.</summary>
    public int LevelNumber => Level.index + 1;
    public WinInfo WinInfo => IsClear ? WinInfo.WIN : WinInfo.FAIL;

    /// <summary>Only main levels are played again after a clear, and then they bring only what they haven't brought before.</summary>
    public bool IsAlreadyClear => WasClear && Mode.IsMain;
    public int WonStars => Math.Max(0, Mode.IsMain ? StarCount - oldStars : StarCount);

    /// <summary>Levels that the editor tries out aren't, and leave nothing behind.</summary>
    public bool IsOfPack => Level.key != "";

    /// <summary>Coins for the first clear.</summary>
    public bool HasReward => Mode.IsMain && IsOfPack && IsClear && !WasClear && Level.reward > 0;

    /// <summary>What the popup after it shows.</summary>
    public LevelEnd End => new(PlayedLevelIndex, IsClear, StarCount, IsAlreadyClear, Level.reward);
}
