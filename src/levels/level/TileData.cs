using ProtoBuf;

namespace Zephra;

/// One cell of a level.
[ProtoContract]
public sealed class TileData
{
    [ProtoMember(1)] public TileType type;
    [ProtoMember(2)] public int life;

    /// How many cells a sliding block goes to the right, or to the left when negative. 0 stays.
    [ProtoMember(3)] public int moveRange;

    /// 1 turns clockwise, -1 the other way, 0 not at all.
    [ProtoMember(4)] public int rotDir;

    public TileData() { }

    public TileData(TileType type, int life, int moveRange, int rotDir) =>
        (this.type, this.life, this.moveRange, this.rotDir) = (type, life, moveRange, rotDir);
}
