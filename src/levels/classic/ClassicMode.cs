namespace Zephra;

/// <summary>
/// The endless mode: after each volley a new row comes in, until the board is full. What counts is how many volleys that takes.
/// </summary>
public sealed class ClassicMode() : GameMode("CLASSIC")
{
    const int Height = 14;

    internal static readonly Kept<int> bestScore = new("CLASSIC_MODE_SCORE");

    internal static readonly Pursuit Record = new([bestScore.Key]);

    ClassicRows rows = new(new());

    /// <summary>The record when this game began.</summary>
    int oldBest;

    public static ClassicMode Instance => (ClassicMode)Of(GAME_MODE.CLASSIC);

    public int BestScore => bestScore.Value;

    /// <summary>This game has more turns than any before it.</summary>
    public bool IsNewRecord => oldBest < Score;

    static int Score => GameManager.Instance.scoreHandler.classicCurrScore;

    // ---- Its boards ----

    public LevelData GenerateLevelData() => GenerateLevelData(new());

    /// <summary>With two rows, the second still out of view. The same luck brings the same rows.</summary>
    public LevelData GenerateLevelData(Random random)
    {
        rows = new(random);
        var free = Enumerable.Range(0, (Height - 2) * ClassicRows.Width).Select(_ => new TileData(TileType.NONE, 0, 0, 0));
        return new()
        {
            width = ClassicRows.Width, height = Height, visibleHeight = Height - 1, ballCount = 1,
            tiles = [.. free, .. GetNextBricks(1), .. GetNextBricks(2)],
        };
    }

    public override bool IsEndless => true;
    public override TileData[] NextRow(int turn) => GetNextBricks(turn);

    /// <summary>The next row on top of the board, from 1.</summary>
    public TileData[] GetNextBricks(int turnCount) => rows.Next(turnCount);

    public override PackData? Pack => null;
    public override (LevelData Level, GameMode Mode) GetNext(LevelData level) => (GenerateLevelData(), this);

    public override string StagePath => "ClassicMode";
    public override Phrase GetCaption(LevelData level) => new("CLASSIC MODE");

    public override string GetQuitQuestion(bool isRestart) =>
        isRestart ? "Are you sure you want to\ngive up this round and\n start over?" : base.GetQuitQuestion(isRestart);

    public override void OnStarted() => oldBest = BestScore;

    // ---- The end ----

    public override void RecordClear(GameResult result) => SetScore();

    /// <summary>What he has seen on the panel as the best stays the best, though he doesn't play until the board is full.</summary>
    public override void OnTurn(GameManager game) => SetScore();

    /// <summary>Keeps the running game's score if it's the best.</summary>
    public void SetScore() => bestScore.Value = Math.Max(bestScore.Value, Score);

    /// <summary>With the record that was to beat.</summary>
    public void SendLog(bool isClear) => AnalyticsHelper.LogEvent("Mode", "classic", Score, isClear, oldBest);

    public override Task<string?> ShowResult(GameResult result)
    {
        Guard.Try(() => SendLog(result.IsClear));
        return ClassicModeResultPopup.Open(result.IsClear, Score);
    }
}
