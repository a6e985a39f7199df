namespace Zephra;

/// <summary>The seasons by their numbers: those of all blocks are counted on, from 1.</summary>
public static class SeasonInfoManager
{
    static readonly PerRun<IReadOnlyList<SeasonData>> blocks = new(static () => PremiumPassData.AllSeasonData);
    static readonly PerRun<Dictionary<int, SeasonInfo?>> cachedSeasonInfos = new(static () => []);

    /// <summary>In place of the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData)
    {
        blocks.Value = allSeasonData;
        cachedSeasonInfos.Value = [];
    }

    public static int GetMaxSeasonNumber() =>
        Math.Min(blocks.Value.Sum(static block => block.TimeData.GetTotalSeasonCount()), SeasonTimeLoopData.Endless);

    /// <summary>
    /// Of the one that is on at a time of the player's. In a pause it's -1, or the number of the one before it, which is 0 before the
    /// first.
    /// </summary>
    public static int GetSeasonNumber(DateTime time, bool returnPreviousIfNotExist = false) =>
        blocks.Value.Count > 0 && (returnPreviousIfNotExist || GetSeasonData(time) != null)
            ? blocks.Value.Sum(block => block.TimeData.GetSeasonLocalNumber(time)) : -1;

    /// <summary>Null in a pause.</summary>
    public static SeasonData? GetSeasonData(DateTime time) => blocks.Value.FirstOrDefault(block => block.TimeData.IsValidSeasonTime(time));

    public static SeasonData? GetSeasonData(int seasonNumber) => Find(seasonNumber)?.Block;

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist = false) =>
        GetSeasonInfo(GetSeasonNumber(time, returnPreviousIfNotExist));

    public static SeasonInfo? GetSeasonInfo(int seasonNumber) =>
        cachedSeasonInfos.Value.TryGetValue(seasonNumber, out var season) ? season
            : cachedSeasonInfos.Value[seasonNumber] = CreateSeasonInfo(seasonNumber);

    public static SeasonInfo? CreateSeasonInfo(int seasonNumber) =>
        GetSeasonTimeInfo(seasonNumber) is { } time ? new(seasonNumber, time, GetSeasonData(seasonNumber)!.StepDatas) : null;

    /// <summary>Null where there's no such season, or the calendar ends before.</summary>
    public static SeasonTimeInfo? GetSeasonTimeInfo(int seasonNumber) =>
        Find(seasonNumber) is var (block, local) && block.TimeData.GetStartTime(local) is { } start
            ? new(start, block.TimeData.GetEndTime(local)!.Value) : null;

    /// <summary>New ones each time.</summary>
    public static IReadOnlyList<SeasonStepInfo> GetSeasonStepInfos(int seasonNumber) => CreateSeasonInfo(seasonNumber)?.StepInfos ?? [];

    /// <summary>The season's block, and its number there.</summary>
    static (SeasonData Block, int Local)? Find(int seasonNumber)
    {
        int local = seasonNumber;
        foreach (var block in blocks.Value)
        {
            if (local >= 1 && local <= block.TimeData.GetTotalSeasonCount()) return (block, local);
            local -= block.TimeData.GetTotalSeasonCount();
        }
        return null;
    }
}
