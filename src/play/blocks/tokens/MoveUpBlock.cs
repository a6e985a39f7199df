namespace Zephra;

/// Throws about half of the balls upwards.
public sealed class MoveUpBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        if (Game.Random.Next(2) == 0) return;
        ball.MoveToUp();
        Pulse();
    }
}
