using System.Numerics;

namespace Zephra;

/// <summary>
/// A ball that flies into the entrance leaves the exit, the way the exit faces at that moment. Both leave the board together.
/// </summary>
public sealed class PortalBlock : TokenBlock
{
    /// <summary>Once round in 2 s.</summary>
    public override float TurnPerStep => 3.6f;

    public override void SetInfo(TileData tile)
    {
        base.SetInfo(tile);
        RotDir = 1;
    }

    public override void SetCollider(bool on) => base.SetCollider(on && TT == TileType.PORTALIN);

    protected override void Cross(Ball ball)
    {
        // The exit may still wait above the board; then nothing has happened.
        if (FindPair() is not { IsHide: false } exit)
        {
            isHit = false;
            return;
        }
        ball.Position = exit.Position;
        ball.Move((Vector2)Vec.Unit(90 + exit.Owner.Rotation));
    }

    PortalBlock? FindPair()
    {
        foreach (var block in Game.Blocks)
            if (block is PortalBlock { IsRemove: false } portal && portal.TT != TT) return portal;
        return null;
    }

    /// <summary>It gives no points, whatever takes it away.</summary>
    protected override void Break(bool showScoreEffect) => Vanish();

    public override void MoveDown()
    {
        base.MoveDown();
        if (IsRemove) RemovePair();
    }

    public void RemovePair() => FindPair()?.RemoveBlock(true);
}
