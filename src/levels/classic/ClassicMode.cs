namespace Zephra;

/// The endless mode; it isn't open yet.
public sealed class ClassicMode() : GameMode(GAME_MODE.CLASSIC)
{
    public static ClassicMode Instance => (ClassicMode)Of(GAME_MODE.CLASSIC);

    public int BestScore => 0;
    public bool IsNewRecord => false;

    // ---- Its boards ----

    public LevelData GenerateLevelData() => new() { height = 14, visibleHeight = 13, ballCount = 1 };

    /// The next row on top of the board.
    public TileData[] GetNextBricks(int turn) => [.. Enumerable.Range(0, 9).Select(_ => new TileData(TileType.NONE, 0, 0, 0))];

    public override bool IsEndless => true;
    public override PackData? Pack => null;
    public override (LevelData Level, GAME_MODE Mode) GetNext(LevelData level) => (GenerateLevelData(), Id);

    protected override string StagePath => "ClassicMode";
    public override Phrase GetCaption(LevelData level) => new("CLASSIC MODE");

    public override string GetQuitQuestion(bool isRestart) =>
        isRestart ? "Are you sure you want to\ngive up this round and\n start over?" : base.GetQuitQuestion(isRestart);

    // ---- The end ----

    /// Before SetScore, since it tells of the best score so far.
    public void SendLog(bool isClear) { }

    /// Keeps a new record.
    public void SetScore() { }

    public override async Task<string?> ShowResult(GameResult result)
    {
        IHandler.Call(() => SendLog(result.IsClear));
        SetScore();
        return await PopupManager.ShowAsync("ClassicModeResultPopup",
            new object[] { result.IsClear, GameManager.Instance.scoreHandler.classicCurrScore }) as string;
    }
}
