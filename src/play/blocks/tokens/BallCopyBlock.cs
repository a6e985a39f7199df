namespace Zephra;

/// <summary>Gives every ball of the volley a copy that flies along until it lands.</summary>
public sealed class BallCopyBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        Game.CreateCopyBall(ball);
        Pulse();
    }
}
