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

    [ProtoMember(100)] public override string key { get; set; } = "";
    [ProtoMember(99)] public int index;
    [ProtoMember(98)] public string author = "";
    [ProtoMember(97)] public LevelType type;
    [ProtoMember(96)] public int reward;
}
