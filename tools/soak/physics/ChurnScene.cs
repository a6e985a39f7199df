using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Balls on a board that changes every few contacts: blocks break and come back, even on top of balls; balls split, disappear and jump.
/// </summary>
sealed class ChurnScene : SoakScene
{
    const int MinBalls = 150, MaxBalls = 250;

    public ChurnScene()
    {
        FillBoard();
        AddBalls(200);
        Arena.Touched = (ball, _) => Change(ball);
    }

    void Change(Disc ball)
    {
        switch (Random.Next(40))
        {
            case 0 or 1:
                var block = Blocks[Random.Next(Blocks.Count)];
                if (block.IsSolid) Arena.Remove(block.Shape);
                else Arena.Add(block.Shape);
                Newcomers.Add(block);
                break;
            case 2 when Balls.Count < MaxBalls:
                Newcomers.Add(AddBall(ball.Position));
                break;
            case 3 when Balls.Count > MinBalls:
                Arena.Remove(ball);
                Balls.Remove(ball);
                break;
            case 4:
                ball.Position = FreePlace();
                break;
        }
    }
}
