using ProtoBuf;

namespace Zephra;

/// <summary>The player's progress.</summary>
[ProtoContract]
public sealed class GameData : ContextHolder<SaveData.Record>
{
    [ProtoMember(100)] public override string key { get; set; } = "";

    /// <summary>The number of the player's current main level, from 1.</summary>
    public int LevelNumber => record.currentLevelIndex + 1;

    /// <summary>
    /// Makes a later level the player's current one, and forgets which ruby blocks have paid. After a replay of an earlier level, nothing
    /// changes.
    /// </summary>
    public void MoveOn(int levelIndex)
    {
        if (record.currentLevelIndex >= levelIndex) return;
        record.currentLevelIndex = levelIndex;
        record.coinAddBlockIndex = [];
        SaveContext();
    }
}
