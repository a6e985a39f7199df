namespace Zephra;

/// One to three more balls for the rest of the level.
public sealed class BallAddBlock : TokenBlock
{
    protected override string SpriteName => $"item_addball_{Count}";

    int Count => TT switch { TileType.BALLADD3 => 3, TileType.BALLADD2 => 2, _ => 1 };

    protected override void Cross(Ball ball)
    {
        KzSoundHelper.Play("addball");
        for (int i = 0; i < Count; i++) Game.CreateBallItem(Position);
        Vanish();
        Game.ShowEffect("BallAddGet", Position);
    }
}
