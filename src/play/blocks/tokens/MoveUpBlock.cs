namespace Zephra;

/// <summary>A token that sends about half of the balls that fly through it upwards.</summary>
public sealed class MoveUpBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        if (Game.Random.Next(2) == 0) return;
        ball.MoveToUp();
        Pulse();
    }
}
