using System.Diagnostics.CodeAnalysis;

namespace Zephra;

/// <summary>A bomb. When it breaks, it breaks its row, its column, both, or the cells around it, depending on its type.</summary>
public sealed class BombBlock : CBlock
{
    protected override SceneObject BuildCover(string[] pictures) => BlockParts.Glints();

    protected override void Break(bool showScoreEffect)
    {
        base.Break(showScoreEffect);
        KzSoundHelper.PlayOnce("bomb");
        if (height >= Game.VisibleHeight) return;
        if (TT is TileType.BOMB or TileType.CROSSBOMB) SweepRow();
        if (TT is TileType.COLUMNBOMB or TileType.CROSSBOMB) SweepColumn();
        if (TT == TileType.AROUNDBOMB) SweepAround();
    }

    void SweepRow()
    {
        for (int column = 0; column < Game.Width; column++) Sweep(column, height);
        LineEffect.Shine("BombLine", Position);
    }

    void SweepColumn()
    {
        for (int row = 0; row < Game.VisibleHeight; row++) Sweep(x, row);
        LineEffect.Shine("BombLine", Position, 90);
    }

    void SweepAround()
    {
        for (int column = x - 1; column <= x + 1; column++)
            for (int row = height - 1; row <= height + 1; row++)
                Sweep(column, row);
        Game.ShowEffect("BombCircle", Position);
    }

    void Sweep(int column, int row)
    {
        if (Game.GetSlot(column, row) is not { } slot) return;
        Sweep(slot.Block, column, row);
        Sweep(slot.MoveBlock, column, row);
    }

    /// <summary>Breaks a block in this cell, unless bombs spare its type. If it's a bomb, too, it goes off at once.</summary>
    void Sweep(CBlock? block, int column, int row)
    {
        if (!CanRemoveBlock(block, column, row)) return;
        CreateBlockCrashEffect(block);
        block.RemoveBlock(true);
    }

    static bool CanRemoveBlock([NotNullWhen(true)] CBlock? block, int column, int row) =>
        block is { IsRemove: false, Kind.IsSpared: false } && block.IsHit(column, row);
}
