using System.Numerics;

namespace Zephra;

public sealed class TxTBlock : CBlock
{
    public Vector2 HitPosition => Position;
}
