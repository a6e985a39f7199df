namespace Zephra;

/// <summary>The seasons by their numbers: those of all blocks are counted on, from 1.</summary>
public static class SeasonInfoManager
{
    static readonly PerWorld<IReadOnlyList<SeasonData>> blocks = new(static () => PremiumPassData.AllSeasonData);
    static readonly PerWorld<Dictionary<int, SeasonInfo?>> cachedSeasonInfos = new(static () => []);

    /// <summary>In place of the game's own seasons.</summary>
    public static void Init(IReadOnlyList<SeasonData> allSeasonData)
    {
        blocks.Value = allSeasonData;
        cachedSeasonInfos.Value = [];
    }

    public static int GetMaxSeasonNumber() =>
        Math.Min(blocks.Value.Sum(static block => block.TimeData.TotalSeasonCount), SeasonTimeLoopData.Endless);

    /// <summary>The one that is on at a time of the player's; in a pause none, or the one before it.</summary>
    public static SeasonInfo? GetSeasonInfo(DateTime time, bool returnPreviousIfNotExist = false) =>
        returnPreviousIfNotExist || blocks.Value.Any(block => block.TimeData.IsValidSeasonTime(time))
            ? GetSeasonInfo(blocks.Value.Sum(block => block.TimeData.GetSeasonLocalNumber(time)))
            : null;

    public static SeasonInfo? GetSeasonInfo(int seasonNumber) =>
        cachedSeasonInfos.Value.TryGetValue(seasonNumber, out var season) ? season
            : cachedSeasonInfos.Value[seasonNumber] = CreateSeasonInfo(seasonNumber);

    static SeasonInfo? CreateSeasonInfo(int seasonNumber)
    {
        int local = seasonNumber;
        foreach (var (time, steps) in blocks.Value)
        {
            if (local >= 1 && local <= time.TotalSeasonCount)
                return time.GetTime(local) is { } dates ? new(seasonNumber, dates, steps) : null;
            local -= time.TotalSeasonCount;
        }
        return null;
    }
}
