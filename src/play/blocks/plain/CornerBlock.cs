using System.Numerics;

namespace Zephra;

/// <summary>A triangular block. The subclasses' names say in which corner the right angle is.</summary>
public abstract class CornerBlock : CBlock
{
    protected static readonly Vector2 LeftDown = -BlockParts.Brick / 2, RightUp = BlockParts.Brick / 2,
        LeftUp = LeftDown with { Y = RightUp.Y }, RightDown = RightUp with { Y = LeftDown.Y };

    protected CornerBlock(params Vector2[] corners) => Collider = new(corners);
}

public sealed class LDBlock() : CornerBlock(LeftUp, LeftDown, RightDown);
public sealed class LUBlock() : CornerBlock(LeftUp, LeftDown, RightUp);
public sealed class RDBlock() : CornerBlock(LeftDown, RightDown, RightUp);
public sealed class RUBlock() : CornerBlock(RightDown, RightUp, LeftUp);
