using System.Numerics;

namespace Zephra;

/// <summary>What the developers' solver needs to play levels by itself.</summary>
public sealed partial class GameManager
{
    const float LongestVolley = 300;

    /// <summary>Turns in a row that do no damage: after some he aims anywhere, after many he gives up.</summary>
    const int FirstIdleTurns = 2, MostIdleTurns = 60;

    Routine? solverWatch;
    int idleTurns, lifeLeft;

    /// <summary>Blocks hit since the last shot.</summary>
    public int collisionCount { get; private set; }

    /// <summary>Blocks broken by the first volley, and by the best one.</summary>
    public int firstShot { get; private set; }
    public int removeCount { get; private set; }

    public void SetCollisionCount()
    {
        if (SolverManager.IsActive) collisionCount++;
    }

    void BeginSolverShot()
    {
        if (!SolverManager.IsActive) return;
        collisionCount = 0;
        solverWatch?.Stop();
        solverWatch = Run(CoSolver());
        boosterHandler.OnClickBooster();
    }

    /// <summary>Calls the balls back from a volley that doesn't end.</summary>
    IEnumerator<Wait> CoSolver()
    {
        yield return Wait.Seconds(LongestVolley);
        StopAllBall();
    }

    void NoteSolverTurn()
    {
        if (!SolverManager.IsActive && !PlayRecordManager.IsActive) return;
        if (turnCount == 1) firstShot = scoreHandler.RemoveBlockCount;
        removeCount = Math.Max(removeCount, scoreHandler.RemoveBlockCount);
        int life = BlocksLeft.Sum(block => block.Life);
        idleTurns = life < lifeLeft ? 0 : idleTurns + 1;
        lifeLeft = life;
    }

    void ShootForSolver()
    {
        if (!SolverManager.IsActive) return;
        if (turnCount == 0) (idleTurns, lifeLeft) = (0, int.MaxValue);
        if (idleTurns < MostIdleTurns) ShootBall(idleTurns < FirstIdleTurns ? GetMousePos() : Anywhere());
        else OnGameResult?.Invoke(false, 0);
    }

    Vector2 Anywhere() => endPoint + new Vector2(Random.NextSingle() * 2 - 1, Random.NextSingle());

    /// <summary>Through the first gap of a nearly closed lowest row; otherwise flat into the wall that is farther away.</summary>
    Vector2 GetMousePos()
    {
        var across = new Vector2(endPoint.X >= 0 ? -2.4f : 2.4f, -3.8f);
        var left = BlocksLeft.ToList();
        if (left.Count == 0 || turnCount > 0 && collisionCount == 0) return across;
        int row = left.Min(block => block.BaseHeight);
        if (left.Count(block => block.BaseHeight == row) < MathF.Round(Width * 0.7f)) return across;
        for (int x = 0; x < Width; x++)
            if (GetBlock(x, row) is { } gap && CheckType(gap))
                return gap.Position - new Vector2(0, Board.CellHeight * BlockScale);
        return across;
    }
}
