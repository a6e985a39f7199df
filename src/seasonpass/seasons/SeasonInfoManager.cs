namespace Zephra;

/// <summary>Finds seasons by number or time. The numbers begin with 1 and go on from one group of seasons to the next.</summary>
public static class SeasonInfoManager
{
    static readonly PerRun<IReadOnlyList<SeasonData>> groups = new(static () => PremiumPassData.AllSeasonData);
    static readonly PerRun<Dictionary<int, SeasonInfo?>> cachedSeasonInfos = new(static () => []);

    /// <summary>Replaces the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData)
    {
        groups.Value = allSeasonData;
        cachedSeasonInfos.Value = [];
    }

    public static int GetMaxSeasonNumber() =>
        Math.Min(groups.Value.Sum(static group => group.TimeData.GetTotalSeasonCount()), SeasonTimeLoopData.Endless);

    /// <summary>
    /// Returns the number of the season that is on at a local time. If none is on, returns -1, or with `returnPreviousIfNotExist` the
    /// number of the last season that has begun (0 before the first one).
    /// </summary>
    public static int GetSeasonNumber(DateTime time, bool returnPreviousIfNotExist = false) =>
        groups.Value.Count > 0 && (returnPreviousIfNotExist || GetSeasonData(time) != null)
            ? groups.Value.Sum(group => group.TimeData.GetSeasonLocalNumber(time)) : -1;

    /// <summary>Returns the group of the season that is on at the given time, or null if none is on.</summary>
    public static SeasonData? GetSeasonData(DateTime time) => groups.Value.FirstOrDefault(group => group.TimeData.IsValidSeasonTime(time));

    public static SeasonData? GetSeasonData(int seasonNumber) => Find(seasonNumber)?.Group;

    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist = false) =>
        GetSeasonInfo(GetSeasonNumber(time, returnPreviousIfNotExist));

    public static SeasonInfo? GetSeasonInfo(int seasonNumber) =>
        cachedSeasonInfos.Value.TryGetValue(seasonNumber, out var season) ? season
            : cachedSeasonInfos.Value[seasonNumber] = CreateSeasonInfo(seasonNumber);

    public static SeasonInfo? CreateSeasonInfo(int seasonNumber) =>
        GetSeasonTimeInfo(seasonNumber) is { } time ? new(seasonNumber, time, GetSeasonData(seasonNumber)!.StepDatas) : null;

    /// <summary>Returns when a season begins and ends, or null if there's no such season.</summary>
    public static SeasonTimeInfo? GetSeasonTimeInfo(int seasonNumber) =>
        Find(seasonNumber) is var (group, local) && group.TimeData.GetStartTime(local) is { } start
            ? new(start, group.TimeData.GetEndTime(local)!.Value) : null;

    /// <summary>Returns the steps of a season as new objects at each call.</summary>
    public static IReadOnlyList<SeasonStepInfo> GetSeasonStepInfos(int seasonNumber) => CreateSeasonInfo(seasonNumber)?.StepInfos ?? [];

    /// <summary>
    /// Returns the group that a season belongs to, and the season's number in that group. Null if there's no such season.
    /// </summary>
    static (SeasonData Group, int Local)? Find(int seasonNumber)
    {
        int local = seasonNumber;
        foreach (var group in groups.Value)
        {
            if (local >= 1 && local <= group.TimeData.GetTotalSeasonCount()) return (group, local);
            local -= group.TimeData.GetTotalSeasonCount();
        }
        return null;
    }
}
