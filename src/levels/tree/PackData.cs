using ProtoBuf;

namespace Zephra;

/// <summary>Levels in the order of play. Only their headers are kept; of the levels themselves, the one asked for last.</summary>
[ProtoContract]
public sealed class PackData
{
    [ProtoMember(1)] public List<LevelRecordData> levelRecords = [];

    /// <summary>Where the levels lie in a data set.</summary>
    [ProtoMember(2)] public string path = "";

    /// <summary>Makes a level from its header, its number and its pack's path.</summary>
    public static Func<LevelRecordData, int, string, LevelData> levelDataInstanciateFunc { get; set; } = static (header, index, path) =>
        DataBuilder.Read<LevelData>($"{Root.postfix}/{path}/{index}.bin").With(header);

    int cachedIdx = -1;
    LevelData cachedData = new();

    public LevelData this[int index]
    {
        get
        {
            if (index == cachedIdx) return cachedData;
            cachedData = levelDataInstanciateFunc(levelRecords[index], index, path);
            cachedIdx = index;
            return cachedData;
        }
    }

    /// <summary>As if the player had never cleared a level of it.</summary>
    public void Reset()
    {
        cachedIdx = -1; // it has a record of its own
        foreach (var level in levelRecords.Where(static level => level.record.isClear || level.record.starCount > 0))
        {
            (level.record.isClear, level.record.starCount) = (false, 0);
            level.SaveContext();
        }
    }
}
