namespace Zephra;

/// <summary>Finds seasons by number or time. The numbers begin with 1 and go on from one series of seasons to the next.</summary>
public static class SeasonInfoManager
{
    static readonly PerRun<IReadOnlyList<SeasonData>> allSeries = new(() => PremiumPassData.AllSeasonData);
    static readonly PerRun<Dictionary<int, SeasonInfo?>> cachedSeasonInfos = new(() => []);

    /// <summary>Replaces the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData)
    {
        allSeries.Value = allSeasonData;
        cachedSeasonInfos.Value = [];
    }

    public static int GetMaxSeasonNumber() =>
        Math.Min(allSeries.Value.Sum(series => series.TimeData.GetTotalSeasonCount()), SeasonTimeLoopData.Endless);

    /// <summary>
    /// Returns the number of the season that is on at a local time. If none is on, returns -1, or with `returnPreviousIfNotExist` the
    /// number of the last season that has begun (0 before the first one).
    /// </summary>
    public static int GetSeasonNumber(DateTime time, bool returnPreviousIfNotExist = false) =>
        allSeries.Value.Count > 0 && (returnPreviousIfNotExist || GetSeasonData(time) != null)
            ? allSeries.Value.Sum(series => series.TimeData.GetSeasonLocalNumber(time)) : -1;

    /// <summary>Returns the series of the season that is on at the given time, or null if none is on.</summary>
    public static SeasonData? GetSeasonData(DateTime time) =>
        allSeries.Value.FirstOrDefault(series => series.TimeData.IsValidSeasonTime(time));

    public static SeasonData? GetSeasonData(int seasonNumber) => Find(seasonNumber)?.Series;

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist = false) =>
        GetSeasonInfo(GetSeasonNumber(time, returnPreviousIfNotExist));

    public static SeasonInfo? GetSeasonInfo(int seasonNumber) =>
        cachedSeasonInfos.Value.TryGetValue(seasonNumber, out var season) ? season
            : cachedSeasonInfos.Value[seasonNumber] = CreateSeasonInfo(seasonNumber);

    public static SeasonInfo? CreateSeasonInfo(int seasonNumber) =>
        GetSeasonTimeInfo(seasonNumber) is { } time ? new(seasonNumber, time, GetSeasonData(seasonNumber)!.StepDatas) : null;

    /// <summary>Returns when a season begins and ends, or null if there's no such season.</summary>
    public static SeasonTimeInfo? GetSeasonTimeInfo(int seasonNumber) =>
        Find(seasonNumber) is var (series, local) && series.TimeData.GetStartTime(local) is { } start
            ? new(start, series.TimeData.GetEndTime(local)!.Value) : null;

    /// <summary>Returns the steps of a season as new objects at each call.</summary>
    public static IReadOnlyList<SeasonStepInfo> GetSeasonStepInfos(int seasonNumber) => CreateSeasonInfo(seasonNumber)?.StepInfos ?? [];

    /// <summary>Returns the series that a season belongs to, and the season's number in it. Null if there's no such season.</summary>
    static (SeasonData Series, int Local)? Find(int seasonNumber)
    {
        int local = seasonNumber;
        foreach (var series in allSeries.Value)
        {
            if (local >= 1 && local <= series.TimeData.GetTotalSeasonCount()) return (series, local);
            local -= series.TimeData.GetTotalSeasonCount();
        }
        return null;
    }
}
