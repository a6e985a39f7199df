namespace Zephra;

/// <summary>A level that is still being made, as its players will have it. Nothing of it counts, and it leads back to the editor.</summary>
public sealed class TrialMode() : GameMode(GAME_MODE.NORMAL)
{
    static readonly PerWorld<bool> isOn = new();
    static readonly PerWorld<string?> result = new();

    public static bool IsOn { get => isOn.Value; set => isOn.Value = value; }

    /// <summary>What the editor tells when its maker is back.</summary>
    public static string? Result { get => result.Value; set => result.Value = value; }

    public override bool IsForReal => false;
    public override bool IsMain => false;
    public override bool CanRevive => false;

    protected override string StagePath => "trial";
    public override Phrase GetCaption(LevelData level) => new("LEVEL - {0}", level.index + 1);
    public override string HomePage => nameof(EditPage);

    public override void OnGivenUp() { }
    public override void RecordClear(GameResult result) { }

    public override Task<string?> ShowResult(GameResult result)
    {
        var game = GameManager.Instance;
        Result = result.IsClear
            ? $"Won in {Count(game.turnCount, "volley")} with {game.scoreHandler.CurrentScore} points: {Count(result.StarCount, "star")}."
            : $"Lost after {Count(game.turnCount, "volley")}, with {Count(game.leftRemoveBlockCount, "block")} left.";
        return Task.FromResult<string?>("close");

        static string Count(int count, string noun) => count == 1 ? $"1 {noun}" : $"{count} {noun}s";
    }

    public override (LevelData Level, GAME_MODE Mode) GetNext(LevelData level) => (level, Id);
}
