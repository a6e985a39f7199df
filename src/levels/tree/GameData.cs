using ProtoBuf;

namespace Zephra;

/// Holds the player's progress.
[ProtoContract]
public sealed class GameData : ContextHolder<SaveData.Record>
{
    [ProtoMember(100)] public override string key { get; set; } = "";

    /// The main level that the player has come to, from 1.
    public int LevelNumber => record.currentLevelIndex + 1;
}
