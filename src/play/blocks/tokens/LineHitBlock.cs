namespace Zephra;

/// <summary>Strikes every other block of a line whenever a ball flies through it, as often as its number says.</summary>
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
                // It lies in several cells of the line and is struck once. Of several above each other that's the lowest.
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
