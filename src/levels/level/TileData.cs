using ProtoBuf;

namespace Zephra;

/// <summary>A cell of a level.</summary>
[ProtoContract]
public sealed class TileData
{
    [ProtoMember(1)] public TileType type;
    [ProtoMember(2)] public int life;

    /// <summary>How many cells a sliding block moves to the right, or to the left if negative. 0 if it doesn't slide.</summary>
    [ProtoMember(3)] public int moveRange;

    /// <summary>1 if the block rotates clockwise, -1 if counter-clockwise, 0 if it doesn't rotate.</summary>
    [ProtoMember(4)] public int rotDir;

    public TileData() { }

    public TileData(TileType type, int life, int moveRange, int rotDir) =>
        (this.type, this.life, this.moveRange, this.rotDir) = (type, life, moveRange, rotDir);

    /// <summary>
    /// Returns the highest life of the blocks that must be broken. A block's colour depends on its own life relative to the highest one in
    /// view.
    /// </summary>
    public static int HighestLife(IEnumerable<TileData> tiles) =>
        tiles.Where(tile => tile.type.Kind.IsToBreak).Aggregate(1, (most, tile) => Math.Max(most, tile.life));
}
