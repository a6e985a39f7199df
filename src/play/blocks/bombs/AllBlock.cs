using System.Numerics;

namespace Zephra;

/// <summary>
/// The large bomb, which covers three by three cells. When it breaks, it breaks all other blocks that the player has to break.
/// </summary>
public sealed class AllBlock : CBlock
{
    const int BlocksInOneStep = 14;

    /// <summary>The offset from the centre of the block's own cell, the lower left one, to the centre of all nine.</summary>
    static readonly Vector2 middle = GetSize();

    public AllBlock() => Collider = Collider.Box(Size.X, Size.Y, middle);

    static Vector2 Size => Sprites.Find(TileType.ALLBOMB.Kind.PicturesAt(1)[0])!.InUnits(Board.TokenPixels);

    public override SceneObject Build(BlockKind kind)
    {
        var made = base.Build(kind);
        made.Size = Size;
        made.Pivot = new Vector2(0.5f) - middle / Size;
        return made;
    }

    /// <summary>Whether the cell is one of the block's nine cells: a hit on any of them damages it.</summary>
    public override bool IsHit(int column, int row) => column >= x && column < x + Kind.Span && row >= height && row < height + Kind.Span;

    protected override void ShowCrash()
    {
        ShowDynamite(Position, 1);
        Game.ShowEffect("BombCircle", Position);
    }

    static void ShowDynamite(Vector2 place, int color) =>
        Game.ShowEffect("DynamiteBlockCrash", place).Get<BlockCrashEffect>()!.SetColor(color);

    protected override void Break(bool showScoreEffect)
    {
        base.Break(showScoreEffect);
        KzSoundHelper.Play("dynamite");
        RemoveAllBlock();
    }

    static void RemoveAllBlock()
    {
        Game.fastForwardHandler.ReleaseFastForward();
        Game.HoldTurn(CoRemoveBlock());
    }

    /// <summary>Breaks the blocks in random order, a few in each step, while the balls are called back. Undo stops it.</summary>
    static IEnumerator<Wait> CoRemoveBlock()
    {
        Game.StopAllBall();
        var left = Game.RemoveBlocks.ToArray();
        Game.Random.Shuffle(left);
        foreach (var block in left) block.IsWillRemove = true;
        for (int i = 0; i < left.Length; i++)
        {
            if (i % BlocksInOneStep == BlocksInOneStep - 1) yield return Wait.Step;
            if (Game.State == GameManager.STATE.UNDO) yield break;
            if (left[i].IsRemove) continue;
            if (left[i].BgIndex > 0) ShowDynamite(left[i].Position, left[i].BgIndex);
            left[i].RemoveBlock(false);
        }
        yield return Wait.Step;
        if (Game.State != GameManager.STATE.UNDO) Game.scoreHandler.SkipUpdateScore();
    }
}
