namespace Zephra;

/// <summary>
/// Something that the player is in the middle of. Where he has been at it in two equal games, it goes on from the one in which he's
/// further in the same period, as a whole.
/// </summary>
/// <param name="Progress">How the keys begin that tell how far he is, the weightiest first. What follows is the period.</param>
/// <param name="Rest">How those begin that belong to it.</param>
/// <param name="IsOfAccount">The services know it, too, of that account alone.</param>
sealed record Pursuit(string[] Progress, string[] Rest, bool IsOfAccount = false)
{
    static readonly Pursuit[] all =
    [
        new(["ADVENTUREEVENT_STAGEINDEX", "ADVENTUREEVENT_CLEARCOUNT"], ["WEEKENDEVENT_"]),
        new(["MISSION_COMPLETE_KEY", "MISSION_COLLECT_COUNT_KEY"], ["LAST_MISSION_INDEX_KEY"]),
        new(["CLASSIC_MODE_SCORE"], []),
        new(["clLevel_"], [], IsOfAccount: true),
        new(["STARLEAGUE_STARS"], ["STARLEAGUE_", "LAST_NEW_RANKING_RANK", "NEW_STARLEAGUE_", "NEW_RANKING_GROUP", "DUMMY_NEW_RANKING_"],
            IsOfAccount: true),
    ];

    /// <summary>By the keys of what is kept in each game.</summary>
    public static void GoOn(SortedDictionary<string, object> kept, SortedDictionary<string, object> others, bool isSameAccount)
    {
        foreach (var pursuit in all.Where(pursuit => isSameAccount || !pursuit.IsOfAccount)) pursuit.GoOn(kept, others);
        if (isSameAccount) GoOnRacing(kept, others);
    }

    void GoOn(SortedDictionary<string, object> kept, SortedDictionary<string, object> others)
    {
        string[] periods = [.. from name in Progress from key in others.Keys where Begins(key, name) select key[name.Length..]];
        foreach (string period in periods.Distinct())
        {
            var leads = Progress.Select(name => Count(others, name + period) - Count(kept, name + period));
            if (leads.FirstOrDefault(static lead => lead != 0) > 0)
                Take(kept, others, key => key.EndsWith(period, StringComparison.Ordinal)
                    && Progress.Concat(Rest).Any(name => Begins(key, name)));
        }
    }

    static bool Begins(string key, string name) => key.StartsWith(name, StringComparison.Ordinal);

    /// <summary>A race is no period, but has a name.</summary>
    static void GoOnRacing(SortedDictionary<string, object> kept, SortedDictionary<string, object> others)
    {
        const string race = "TolvarMyDataStorage";
        if (Read(others) is { groupId: not "" } further && Read(kept) is { } known
            && further.groupId == known.groupId && further.score > known.score)
            Take(kept, others, static key => key == race || Begins(key, "tolvarRace"));

        static TolvarMyData? Read(SortedDictionary<string, object> kept) =>
            kept.GetValueOrDefault(race) is string text && Json.Compact.TryRead(text, out TolvarMyData? data, out _) ? data : null;
    }

    /// <summary>Numbers from the services are long.</summary>
    static long Count(SortedDictionary<string, object> kept, string key) =>
        kept.GetValueOrDefault(key) switch { int count => count, long count => count, _ => 0 };

    static void Take(SortedDictionary<string, object> kept, SortedDictionary<string, object> others, Func<string, bool> isPart)
    {
        foreach (string key in kept.Keys.Where(isPart).ToArray()) kept.Remove(key);
        foreach (var (key, value) in others.Where(value => isPart(value.Key))) kept[key] = value;
    }
}
