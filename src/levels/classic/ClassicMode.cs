namespace Zephra;

/// <summary>
/// The endless mode: after each volley a new row comes in, until a block reaches the ground. The score is the number of volleys.
/// </summary>
public sealed class ClassicMode() : GameMode("CLASSIC")
{
    const int Height = 14;

    internal static readonly Kept<int> bestScore = new("CLASSIC_MODE_SCORE");

    internal static readonly Pursuit Record = new([bestScore.Key]);

    ClassicRows rows = new(new());

    /// <summary>The best score before this round.</summary>
    int oldBest;

    public static ClassicMode Instance => (ClassicMode)Of(GAME_MODE.CLASSIC);

    public int BestScore => bestScore.Value;

    /// <summary>Whether this round has had more volleys than any before it.</summary>
    public bool IsNewRecord => oldBest < Score;

    static int Score => GameManager.Instance.scoreHandler.classicCurrScore;

    // ---- Boards and rows ----

    public LevelData GenerateLevelData() => GenerateLevelData(new());

    /// <summary>
    /// Makes a board with two rows of blocks; the upper one is still out of view. `random` also makes the rows of all later turns: with the
    /// same seed, a round has the same rows again.
    /// </summary>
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

    /// <summary>Makes the next row on top of the board. Turns count from 1.</summary>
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

    /// <summary>
    /// Saves a new record before each shot. The panel has shown the record already, and the player may leave before the round ends.
    /// </summary>
    public override void OnTurn(GameManager game) => SetScore();

    /// <summary>Saves the score of this round if it's the best so far.</summary>
    public void SetScore() => bestScore.Value = Math.Max(bestScore.Value, Score);

    /// <summary>Logs the round, with the best score before it.</summary>
    public void SendLog(bool isClear) => AnalyticsHelper.LogEvent("Mode", "classic", Score, isClear, oldBest);

    public override Task<string?> ShowResult(GameResult result)
    {
        Guard.Try(() => SendLog(result.IsClear));
        return ClassicModeResultPopup.Open(result.IsClear, Score);
    }
}
