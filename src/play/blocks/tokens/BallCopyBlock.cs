namespace Zephra;

/// Gives every ball of the volley a copy that flies along until it lands.
public sealed class BallCopyBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        Game.CreateCopyBall(ball);
        Pulse();
    }
}
