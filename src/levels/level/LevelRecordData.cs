using ProtoBuf;

namespace Zephra;

/// <summary>The header of a level: the data that the map shows without loading the level's board.</summary>
[ProtoContract]
public sealed class LevelRecordData : ContextHolder<LevelRecordData.Record>
{
    public sealed record Record
    {
        public bool isClear;

        /// <summary>Whether the map has shown the animation of the cleared level.</summary>
        public bool isClearAnimation;
        public int starCount;
    }

    /// <summary>Parsed records by their text. Thousands of levels share the same few texts.</summary>
    static readonly Dictionary<string, Record> known = [];
    static readonly Dictionary<Record, string> texts = [];

    [ProtoMember(100)] public override string key { get; set; } = "";
    [ProtoMember(99)] public int index;
    [ProtoMember(98)] public string author = "";
    [ProtoMember(97)] public LevelType type;
    [ProtoMember(96)] public int reward;

    private protected override Record Read(string json)
    {
        if (!known.TryGetValue(json, out var record)) known.Add(json, record = base.Read(json));
        return record with { };
    }

    private protected override string Write(Record record)
    {
        if (!texts.TryGetValue(record, out var text)) texts.Add(record with { }, text = base.Write(record));
        return text;
    }
}
