using System.ComponentModel;
using Newtonsoft.Json;
using ProtoBuf;

namespace Zephra;

/// <summary>A level with its board and what the player has reached in it.</summary>
[ProtoContract]
public sealed class LevelData : ContextHolder<LevelRecordData.Record>
{
    [ProtoMember(100), JsonProperty(Order = -2)] public override string key { get; set; } = "";
    [ProtoMember(98)] public string author = "";

    /// <summary>The level's position in its pack, from 0.</summary>
    [ProtoMember(99)] public int index;
    [ProtoMember(97)] public LevelType type;

    /// <summary>The board's cells, row by row from the bottom: cell i is in column i % width and row i / width.</summary>
    [ProtoMember(1)] public List<TileData> tiles = [];
    [ProtoMember(2)] public int height;

    /// <summary>The rubies for clearing the level for the first time.</summary>
    [ProtoMember(3)] public int reward;
    [ProtoMember(4)] public int ballCount;

    /// <summary>The scores for one, two and three stars.</summary>
    [ProtoMember(5)] public int star1;
    [ProtoMember(6)] public int star2;
    [ProtoMember(7)] public int star3;
    [ProtoMember(8), DefaultValue(9)] public int width = 9;
    [ProtoMember(9), DefaultValue(8)] public int visibleHeight = 8;

    LevelRecordData? header;

    /// <summary>Sets the level's header. The level's own record begins as a copy of the header's record.</summary>
    internal LevelData With(LevelRecordData header)
    {
        this.header = header;
        return this;
    }

    /// <summary>
    /// Begins the record as a copy of the header's record. Without a header, the saved record is read. A level without a key, such as one
    /// from the editor or of the endless mode, begins with a new record, which isn't saved.
    /// </summary>
    public override bool LoadContext() => header != null ? Begin(header.record with { }) : key == "" ? Begin(new()) : base.LoadContext();
}
