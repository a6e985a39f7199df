using System.Numerics;

namespace Zephra;

/// Two by two cells, of which one at a time can be hurt.
public sealed class TxTBlock : BoxBlock
{
    public Vector2 HitPosition => Position;
}
