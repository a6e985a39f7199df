using ProtoBuf;

namespace Zephra;

/// What is known of a level before it's played, and what the player has made of it.
[ProtoContract]
public sealed class LevelRecordData : ContextHolder<LevelRecordData.Record>
{
    public sealed record Record
    {
        public bool isClear;

        /// The level map has shown that it's cleared.
        public bool isClearAnimation;
        public int starCount;
    }

    /// Thousands of levels have the same few texts.
    static readonly Dictionary<string, Record> known = [];

    [ProtoMember(100)] public override string key { get; set; } = "";
    [ProtoMember(99)] public int index;
    [ProtoMember(98)] public string author = "";
    [ProtoMember(97)] public LevelType type;
    [ProtoMember(96)] public int reward;

    private protected override Record LoadContextFromJson(string json)
    {
        if (!known.TryGetValue(json, out var record)) known.Add(json, record = base.LoadContextFromJson(json));
        return record with { };
    }
}
