using ProtoBuf;

namespace Zephra;

/// Levels in the order of play. Only their headers are kept; of the levels themselves, the one asked for last.
[ProtoContract]
public sealed class PackData
{
    [ProtoMember(1)] public List<LevelRecordData> levelRecords = [];

    /// Where the levels lie in a data set.
    [ProtoMember(2)] public string path = "";

    int cachedIdx = -1;
    LevelData cachedData = new();

    public LevelData this[int index]
    {
        get
        {
            if (index == cachedIdx) return cachedData;
            var header = levelRecords[index];
            cachedData = DataBuilder.Read<LevelData>($"{Root.postfix}/{path}/{index}.bin").With(header);
            cachedIdx = index;
            return cachedData;
        }
    }
}
