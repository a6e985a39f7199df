namespace Zephra;

/// <summary>The developers' solver plays a main level: nobody looks on, and how it ends is a row of its run.</summary>
public sealed class SolverMode() : RehearsalMode("SOLVER", GAME_MODE.NORMAL)
{
    SolverPlayer? player;

    public override bool IsWatched => false;
    public override float Speed => SolverManager.TimeScale;
    public override int GetBallCount(LevelData level) => SolverManager.GetBallCount(level.ballCount);

    public override void OnTurn(GameManager game) => (player ??= new(game)).TakeTurn();

    /// <summary>The next level begins only when this one is done with.</summary>
    public override async Task<string?> ShowResult(GameResult result)
    {
        SolverManager.OnLevelFinished(new(result, GameManager.Instance, SolverManager.playCount));
        await After.Frame();
        return null;
    }

    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level) =>
        SolverManager.NextPlay() is { } next ? (nameof(PlayPage), next) : (nameof(MainPage), null);
}
