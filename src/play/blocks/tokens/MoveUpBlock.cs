namespace Zephra;

/// <summary>Throws about half of the balls upwards.</summary>
public sealed class MoveUpBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        if (Game.Random.Next(2) == 0) return;
        ball.MoveToUp();
        Pulse();
    }
}
