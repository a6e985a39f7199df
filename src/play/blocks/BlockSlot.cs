namespace Zephra;

/// <summary>A visible cell of the board.</summary>
public sealed class BlockSlot
{
    /// <summary>The block that rests in the cell.</summary>
    public CBlock? Block { get; set; }

    /// <summary>The sliding block that passes over the cell at the moment.</summary>
    public CBlock? MoveBlock { get; set; }

    public bool HasBlock => Block is { TT: not TileType.NONE, IsRemove: false };

    /// <summary>The block that a ball would hit.</summary>
    public CBlock? Top => MoveBlock is { IsRemove: false } ? MoveBlock : Block;
}
