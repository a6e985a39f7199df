namespace Zephra;

/// <summary>Copies each ball of the volley that flies through it. The copy disappears when it lands.</summary>
public sealed class BallCopyBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        Game.CreateCopyBall(ball);
        Pulse();
    }
}
