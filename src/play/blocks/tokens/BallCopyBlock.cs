namespace Zephra;

/// <summary>A token that copies the balls that fly through it. The copies disappear when they land.</summary>
public sealed class BallCopyBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        Game.CreateCopyBall(ball);
        Pulse();
    }
}
