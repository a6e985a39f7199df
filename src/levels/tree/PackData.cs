using ProtoBuf;

namespace Zephra;

/// Levels in the order of play. Only their headers are kept; of the levels themselves, the one asked for last.
[ProtoContract]
public sealed class PackData
{
    [ProtoMember(1)] public List<LevelRecordData> levelRecords = [];

    /// Where the levels lie in a data set.
    [ProtoMember(2)] public string path = "";

    /// Makes a level from its header, its number and its pack's path.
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
}
