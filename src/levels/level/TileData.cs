using ProtoBuf;

namespace Zephra;

/// <summary>One cell of a level.</summary>
[ProtoContract]
public sealed class TileData
{
    [ProtoMember(1)] public TileType type;
    [ProtoMember(2)] public int life;

    /// <summary>How many cells a sliding block goes to the right, or to the left when negative. 0 stays.</summary>
    [ProtoMember(3)] public int moveRange;

    /// <summary>1 turns clockwise, -1 the other way, 0 not at all.</summary>
    [ProtoMember(4)] public int rotDir;

    public TileData() { }

    public TileData(TileType type, int life, int moveRange, int rotDir) =>
        (this.type, this.life, this.moveRange, this.rotDir) = (type, life, moveRange, rotDir);
}
