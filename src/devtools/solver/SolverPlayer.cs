using System.Numerics;

namespace Zephra;

/// <summary>Plays a level for the solver, from its first volley to its end.</summary>
sealed class SolverPlayer(GameManager game)
{
    /// <summary>The longest time for a volley. After this time, the balls are called back.</summary>
    const float MaxVolleySeconds = 300;

    /// <summary>The number of turns in a row without a hit after which the solver aims anywhere.</summary>
    const int FirstIdleTurns = 2;

    /// <summary>The number of turns in a row without a hit after which the solver gives up.</summary>
    const int MaxIdleTurns = 60;

    Routine? watch;
    int idleTurns = -1;

    public void TakeTurn()
    {
        idleTurns = game.collisionCount > 0 || idleTurns < 0 ? 0 : idleTurns + 1;
        if (idleTurns == MaxIdleTurns)
        {
            game.GiveUp();
            return;
        }
        if (game.boosterHandler.HasBooster) game.boosterHandler.OnClickBooster();
        watch?.Stop();
        watch = game.Run(CoSolver());
        game.ShootBall(idleTurns < FirstIdleTurns ? GetMousePos() : Anywhere());
    }

    /// <summary>Calls the balls back if a volley takes too long.</summary>
    IEnumerator<Wait> CoSolver()
    {
        yield return Wait.Seconds(MaxVolleySeconds);
        game.StopAllBall();
    }

    Vector2 Anywhere() => game.EndPoint + new Vector2(game.Random.NextSingle() * 2 - 1, game.Random.NextSingle());

    /// <summary>
    /// If the lowest row is nearly full, aims through its first gap. Otherwise, and after a turn without a hit, aims at a flat angle
    /// against the more distant wall.
    /// </summary>
    Vector2 GetMousePos()
    {
        var across = new Vector2(game.EndPoint.X >= 0 ? -2.4f : 2.4f, -3.8f);
        var left = game.BlocksLeft.ToList();
        if (left.Count == 0 || idleTurns > 0) return across;
        int row = left.Min(block => block.BaseHeight);
        if (left.Count(block => block.BaseHeight == row) < MathF.Round(game.Width * 0.7f)) return across;
        for (int x = 0; x < game.Width; x++)
            if (game.GetBlock(x, row) is { } gap && GameManager.CheckType(gap))
                return gap.Position - new Vector2(0, Board.CellHeight * game.BlockScale);
        return across;
    }
}
