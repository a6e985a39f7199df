namespace Zephra;

/// <summary>
/// A token that hits all other blocks of its row or column when a ball flies through it. The number on the token says how many more times
/// it works.
/// </summary>
public abstract class LineHitBlock : TokenBlock
{
    protected LineHitBlock() => TextLife = BlockParts.Number();

    protected void StrikeLine(int column, int row, int right, int up)
    {
        CBlock? bomb = null;
        for (int x = column, y = row; Game.GetSlot(x, y) != null; x += right, y += up)
        {
            if (GetTarget(x, y) is not { } block) continue;
            if (block is AllBlock)
            {
                // A large bomb covers several cells of the line but is hit only once. In a column, only the lowest large bomb is hit.
                if (block == bomb || bomb != null && up > 0) continue;
                bomb = block;
            }
            block.HitBlock(BallType.NORMAL);
        }
        KzSoundHelper.PlayOnce("line");
        LineEffect.Shine("ItemLine", Position, up * 90);
        life--;
        ShowLife();
        if (life < 1) Vanish();
    }
}

public sealed class RowHitBlock : LineHitBlock
{
    protected override void Cross(Ball ball) => StrikeLine(0, height, 1, 0);
}

public sealed class ColumnHitBlock : LineHitBlock
{
    protected override void Cross(Ball ball) => StrikeLine(x, 0, 0, 1);
}
