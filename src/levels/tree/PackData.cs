using ProtoBuf;

namespace Zephra;

/// <summary>
/// A pack of levels in the order of play. It keeps the headers of all levels in memory, but only one whole level: the last one that was
/// read.
/// </summary>
[ProtoContract]
public sealed class PackData
{
    /// <summary>The number of stars that stands for a level that the player hasn't cleared.</summary>
    public const int Uncleared = -1;

    [ProtoMember(1)] public List<LevelRecordData> levelRecords = [];

    /// <summary>The path of the levels within a data set.</summary>
    [ProtoMember(2)] public string path = "";

    /// <summary>Creates a level from its header, its index and its pack's path.</summary>
    public static Func<LevelRecordData, int, string, LevelData> levelDataInstanciateFunc { get; set; } = (header, index, path) =>
        LevelGameDataLoader.LoadLevelGameData(index, path)?.With(header)
        ?? throw new InvalidDataException($"Level {index} of \"{path}\" can't be read");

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

    /// <summary>Marks the first levels of the pack as cleared. Those that the player hadn't cleared get all stars.</summary>
    public void ClearFirst(int count)
    {
        cachedIdx = -1; // the cached level has a copy of its record, which gets outdated here
        foreach (var level in levelRecords.Take(count).Where(level => !level.record.isClear))
        {
            level.record.isClear = true;
            level.record.starCount = 3;
            level.SaveContext();
        }
    }

    /// <summary>Returns the player's stars for each level, up to the last one cleared.</summary>
    public List<int> GetStars()
    {
        int count = levelRecords.FindLastIndex(level => level.record.isClear) + 1;
        return [.. levelRecords.Take(count).Select(level => level.record.isClear ? level.record.starCount : Uncleared)];
    }

    /// <summary>Sets the player's stars for each level. Null if no level is cleared.</summary>
    public void SetStars(List<int>? stars)
    {
        cachedIdx = -1; // the cached level has a copy of its record, which gets outdated here
        foreach (var (i, level) in levelRecords.Index())
        {
            int won = i < stars?.Count ? stars[i] : Uncleared;
            var (isClear, starCount) = won == Uncleared ? (false, 0) : (true, won);
            if (level.record.isClear == isClear && level.record.starCount == starCount) continue;
            level.record.isClear = isClear;
            level.record.starCount = starCount;
            level.SaveContext();
        }
    }
}
