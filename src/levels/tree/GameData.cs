using ProtoBuf;

namespace Zephra;

/// <summary>Holds the player's progress.</summary>
[ProtoContract]
public sealed class GameData : ContextHolder<SaveData.Record>
{
    [ProtoMember(100)] public override string key { get; set; } = "";

    /// <summary>The main level that the player has come to, from 1.</summary>
    public int LevelNumber => record.currentLevelIndex + 1;

    /// <summary>To a later level, whose coin blocks haven't paid yet. A replay of an earlier one doesn't lead back.</summary>
    public void MoveOn(int levelIndex)
    {
        if (record.currentLevelIndex >= levelIndex) return;
        (record.currentLevelIndex, record.coinAddBlockIndex) = (levelIndex, []);
        SaveContext();
    }
}
