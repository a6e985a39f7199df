namespace Zephra;

/// <summary>A token that gives the player one to three more balls for the rest of the level.</summary>
public sealed class BallAddBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        KzSoundHelper.Play("addball");
        for (int i = 0; i < Kind.Balls; i++) Game.CreateBallItem(Position);
        Vanish();
        Game.ShowEffect("BallAddGet", Position);
    }
}
