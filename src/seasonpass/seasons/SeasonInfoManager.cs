namespace Zephra;

/// <summary>Finds seasons by number or time. They are numbered from 1 across all blocks.</summary>
public static class SeasonInfoManager
{
    static readonly PerRun<IReadOnlyList<SeasonData>> blocks = new(static () => PremiumPassData.AllSeasonData);
    static readonly PerRun<Dictionary<int, SeasonInfo?>> cachedSeasonInfos = new(static () => []);

    /// <summary>Replaces the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData)
    {
        blocks.Value = allSeasonData;
        cachedSeasonInfos.Value = [];
    }

    public static int GetMaxSeasonNumber() =>
        Math.Min(blocks.Value.Sum(static block => block.TimeData.GetTotalSeasonCount()), SeasonTimeLoopData.Endless);

    /// <summary>
    /// Returns the number of the season that is on at a local time. In a pause between seasons that's -1, or on request the number of the
    /// season before, which is 0 before the first one.
    /// </summary>
    public static int GetSeasonNumber(DateTime time, bool returnPreviousIfNotExist = false) =>
        blocks.Value.Count > 0 && (returnPreviousIfNotExist || GetSeasonData(time) != null)
            ? blocks.Value.Sum(block => block.TimeData.GetSeasonLocalNumber(time)) : -1;

    /// <summary>Returns the block whose season is on at this time, or null in a pause.</summary>
    public static SeasonData? GetSeasonData(DateTime time) => blocks.Value.FirstOrDefault(block => block.TimeData.IsValidSeasonTime(time));

    public static SeasonData? GetSeasonData(int seasonNumber) => Find(seasonNumber)?.Block;

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist = false) =>
        GetSeasonInfo(GetSeasonNumber(time, returnPreviousIfNotExist));

    public static SeasonInfo? GetSeasonInfo(int seasonNumber) =>
        cachedSeasonInfos.Value.TryGetValue(seasonNumber, out var season) ? season
            : cachedSeasonInfos.Value[seasonNumber] = CreateSeasonInfo(seasonNumber);

    public static SeasonInfo? CreateSeasonInfo(int seasonNumber) =>
        GetSeasonTimeInfo(seasonNumber) is { } time ? new(seasonNumber, time, GetSeasonData(seasonNumber)!.StepDatas) : null;

    /// <summary>Returns when a season begins and ends, or null if there's no such season.</summary>
    public static SeasonTimeInfo? GetSeasonTimeInfo(int seasonNumber) =>
        Find(seasonNumber) is var (block, local) && block.TimeData.GetStartTime(local) is { } start
            ? new(start, block.TimeData.GetEndTime(local)!.Value) : null;

    /// <summary>Returns the steps of a season as new objects at each call.</summary>
    public static IReadOnlyList<SeasonStepInfo> GetSeasonStepInfos(int seasonNumber) => CreateSeasonInfo(seasonNumber)?.StepInfos ?? [];

    /// <summary>Returns the block of a season, and the season's number in that block.</summary>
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
