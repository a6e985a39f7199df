namespace Zephra;

/// <summary>One visible cell of the board.</summary>
public sealed class BlockSlot
{
    /// <summary>The block that rests in the cell.</summary>
    public CBlock? Block;

    /// <summary>The sliding block that is over the cell now.</summary>
    public CBlock? MoveBlock;

    public bool HasBlock => Block is { TT: not TileType.NONE, IsRemove: false };

    /// <summary>What a ball would meet.</summary>
    public CBlock? Top => MoveBlock is { IsRemove: false } ? MoveBlock : Block;
}
