using System.Numerics;

namespace Zephra;

/// <summary>
/// The entrance or the exit of a portal. A ball that flies into the entrance comes out of the rotating exit, in the direction in which the
/// exit points at that moment. Both disappear together.
/// </summary>
public sealed class PortalBlock : TokenBlock
{
    /// <summary>A full turn takes two seconds.</summary>
    public override float TurnPerStep => 3.6f;

    public override void SetInfo(TileData tile)
    {
        base.SetInfo(tile);
        RotDir = 1;
    }

    public override void SetCollider(bool on) => base.SetCollider(on && TT == TileType.PORTALIN);

    protected override void Cross(Ball ball)
    {
        // While the exit is still above the view, balls just fly through the entrance.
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

    /// <summary>Removes the portal. Unlike other blocks, it gives no points.</summary>
    protected override void Break(bool showScoreEffect) => Vanish();

    public override void MoveDown()
    {
        base.MoveDown();
        if (IsRemove) RemovePair();
    }

    public void RemovePair() => FindPair()?.RemoveBlock(true);
}
