namespace Zephra;

/// One visible cell of the board.
public sealed class BlockSlot
{
    /// The block that rests in the cell.
    public CBlock? Block;

    /// The sliding block that is over the cell now.
    public CBlock? MoveBlock;

    public bool HasBlock => Block is { TT: not TileType.NONE, IsRemove: false };

    /// What a ball would meet.
    public CBlock? Top => MoveBlock ?? Block;
}
