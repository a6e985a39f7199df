namespace Zephra;

/// The seasons by their numbers: those of all blocks are counted on, from 1.
public static class SeasonInfoManager
{
    static readonly Dictionary<int, SeasonInfo> cachedSeasonInfos = [];

    static IReadOnlyList<SeasonData> AllSeasonData => PremiumPassData.AllSeasonData;

    /// The one that is on at a time of the player's; null where there's a pause.
    public static SeasonInfo? GetSeasonInfo(DateTime time) => AllSeasonData.Any(block => block.TimeData.IsValidSeasonTime(time))
        ? GetSeasonInfo(AllSeasonData.Sum(block => block.TimeData.GetSeasonLocalNumber(time)))
        : null;

    public static SeasonInfo? GetSeasonInfo(int seasonNumber)
    {
        if (cachedSeasonInfos.TryGetValue(seasonNumber, out var season)) return season;
        int local = seasonNumber;
        foreach (var (time, steps) in AllSeasonData)
        {
            if (local >= 1 && local <= time.TotalSeasonCount) return cachedSeasonInfos[seasonNumber] = new(seasonNumber, time.GetTime(local), steps);
            local -= time.TotalSeasonCount;
        }
        return null;
    }
}
