using ProtoBuf;

namespace Zephra;

/// <summary>Holds the player's progress.</summary>
[ProtoContract]
public sealed class GameData : ContextHolder<SaveData.Record>
{
    [ProtoMember(100)] public override string key { get; set; } = "";

    /// <summary>The main level that the player has come to, from 1.</summary>
    public int LevelNumber => record.currentLevelIndex + 1;
}
