using ProtoBuf;

namespace Zephra;

/// <summary>Levels in the order of play. Only their headers are kept; of the levels themselves, the one asked for last.</summary>
[ProtoContract]
public sealed class PackData
{
    [ProtoMember(1)] public List<LevelRecordData> levelRecords = [];

    /// <summary>In the player's stars, a level that he has passed over.</summary>
    public const int Uncleared = -1;

    /// <summary>Where the levels lie in a data set.</summary>
    [ProtoMember(2)] public string path = "";

    /// <summary>Makes a level from its header, its number and its pack's path.</summary>
    public static Func<LevelRecordData, int, string, LevelData> levelDataInstanciateFunc { get; set; } = static (header, index, path) =>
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

    /// <summary>The player has passed the first ones: those that he hasn't cleared count as cleared with all stars.</summary>
    public void ClearFirst(int count)
    {
        cachedIdx = -1; // it has a record of its own
        foreach (var level in levelRecords.Take(count).Where(static level => !level.record.isClear))
        {
            (level.record.isClear, level.record.starCount) = (true, 3);
            level.SaveContext();
        }
    }

    /// <summary>The player's stars, up to the last level that he has cleared.</summary>
    public List<int> GetStars()
    {
        int count = levelRecords.FindLastIndex(static level => level.record.isClear) + 1;
        return [.. levelRecords.Take(count).Select(static level => level.record.isClear ? level.record.starCount : Uncleared)];
    }

    /// <summary>None are those of somebody who has never cleared a level of it.</summary>
    public void SetStars(List<int>? stars)
    {
        cachedIdx = -1; // it has a record of its own
        foreach (var (i, level) in levelRecords.Index())
        {
            int won = i < stars?.Count ? stars[i] : Uncleared;
            var (isClear, starCount) = won == Uncleared ? (false, 0) : (true, won);
            if (level.record.isClear == isClear && level.record.starCount == starCount) continue;
            (level.record.isClear, level.record.starCount) = (isClear, starCount);
            level.SaveContext();
        }
    }
}
