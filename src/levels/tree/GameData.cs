using ProtoBuf;

namespace Zephra;

/// Holds the player's progress.
[ProtoContract]
public sealed class GameData : ContextHolder<SaveData.Record>
{
    [ProtoMember(100)] public override string key { get; set; } = "";
}
