namespace Zephra;

/// How a level has ended, and what it was to the player before. In the endless mode, which ends with a full board, a clear is a new record.
public sealed record GameResult(LevelData Level, int PlayedLevelIndex, bool IsClear, int StarCount)
{
    readonly int oldStars = Level.record.starCount;

    public GameMode Mode { get; } = GameMode.Current;
    public bool WasClear { get; } = Level.record.isClear;
    public int Medals { get; } = MedalRushManager.MedalRushCount;

    /// From 1.
    public int LevelNumber => Level.index + 1;
    public WinInfo WinInfo => IsClear ? WinInfo.WIN : WinInfo.FAIL;

    /// Only main levels are played again after a clear, and then they bring only what they haven't brought before.
    public bool IsAlreadyClear => WasClear && Mode.IsMain;
    public int WonStars => Math.Max(0, Mode.IsMain ? StarCount - oldStars : StarCount);

    /// Levels that the editor tries out aren't, and leave nothing behind.
    public bool IsOfPack => Level.key != "";

    /// Coins for the first clear.
    public bool HasReward => Mode.IsMain && IsOfPack && IsClear && !WasClear && Level.reward > 0;

    /// What the popup after it shows.
    public LevelEnd End => new(PlayedLevelIndex, IsClear, StarCount, IsAlreadyClear, Level.reward);
}
