namespace Zephra;

/// <summary>The mode in which the solver plays main levels. Nobody watches, and each result becomes a row in the solver's sheet.</summary>
public sealed class SolverMode() : RehearsalMode("SOLVER", GAME_MODE.NORMAL)
{
    SolverPlayer? player;

    public override bool IsWatched => false;
    public override float Speed => SolverManager.TimeScale;
    public override int GetBallCount(LevelData level) => SolverManager.GetBallCount(level.ballCount);

    public override void OnTurn(GameManager game) => (player ??= new(game)).TakeTurn();

    public override Task<string?> ShowResult(GameResult result)
    {
        SolverManager.OnLevelFinished(result.IsClear, new CustomSolverResult(result, GameManager.Instance, SolverManager.playCount));
        return Task.FromResult<string?>(null);
    }

    /// <summary>Returns null, as the solver itself opens the next level.</summary>
    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level) => null;
}
