namespace Zephra;

/// Takes its row, its column, both, or the cells around with it when it breaks.
public sealed class BombBlock : CBlock
{
    public override void SetInfo() => ShowSprite(TT switch
    {
        TileType.COLUMNBOMB => "brick_bomb_vertical",
        TileType.CROSSBOMB => "brick_bomb_cross",
        TileType.AROUNDBOMB => "brick_bomb_around",
        _ => "brick_bomb_horiznontal",
    });
}
