using System.ComponentModel;
using Newtonsoft.Json;
using ProtoBuf;

namespace Zephra;

/// A level as it's played.
[ProtoContract]
public sealed class LevelData : ContextHolder<LevelRecordData.Record>
{
    [ProtoMember(100), JsonProperty(Order = -2)] public override string key { get; set; } = "";
    [ProtoMember(98)] public string author = "";

    /// The position in its pack, from 0.
    [ProtoMember(99)] public int index;
    [ProtoMember(97)] public LevelType type;

    /// Cell i lies in column i % width and row i / width, counted from the bottom.
    [ProtoMember(1)] public List<TileData> tiles = [];
    [ProtoMember(2)] public int height;

    /// Coins for the first clear.
    [ProtoMember(3)] public int reward;
    [ProtoMember(4)] public int ballCount;

    /// The scores that earn one, two and three stars.
    [ProtoMember(5)] public int star1;
    [ProtoMember(6)] public int star2;
    [ProtoMember(7)] public int star3;
    [ProtoMember(8), DefaultValue(9)] public int width = 9;
    [ProtoMember(9), DefaultValue(8)] public int visibleHeight = 8;

    LevelRecordData? header;

    /// The level's own record starts from what its header remembers.
    internal LevelData With(LevelRecordData header)
    {
        this.header = header;
        return this;
    }

    /// A level without a key was made up, and is forgotten after the game.
    private protected override LevelRecordData.Record LoadContext() =>
        header != null ? header.record with { } : key == "" ? new() : base.LoadContext();
}
