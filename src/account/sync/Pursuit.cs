namespace Zephra;

/// <summary>
/// Something that the player is in the middle of, by the keys of what is kept of it. Where two equal games of his meet, it goes on from the
/// one in which he's further in the same period, as a whole.
/// </summary>
/// <param name="Progress">How the keys begin that tell how far he is, the weightiest first. What follows is the period.</param>
/// <param name="Rest">How those begin that belong to it.</param>
sealed record Pursuit(string[] Progress, params string[] Rest)
{
    static readonly Pursuit[] all = [CustomAdventureManager.Weekend, MissionPopup.Mission, ClassicMode.Record, EventManager.Prizes];

    static readonly KeptDays[] days = [Daily7RewardManager.days, WelcomeBackManager.seen];

    /// <summary>Of the same account's, whatever only the other one has comes along, too. True where there was something to take.</summary>
    public static bool Join(SortedDictionary<string, object> kept, SortedDictionary<string, object> others, bool isSameAccount)
    {
        var before = kept.ToArray();
        foreach (var pursuit in all) pursuit.GoOn(kept, others);
        foreach (var list in days) list.Join(kept, others);
        if (isSameAccount)
            foreach (var (key, value) in others.Where(static value => !Array.Exists(all, pursuit => pursuit.Has(value.Key))))
                kept.TryAdd(key, value);
        return !kept.SequenceEqual(before);
    }

    void GoOn(SortedDictionary<string, object> kept, SortedDictionary<string, object> others)
    {
        string[] periods = [.. from name in Progress from key in others.Keys where Begins(key, name) select key[name.Length..]];
        foreach (string period in periods.Distinct())
        {
            var leads = Progress.Select(name => Count(others, name + period).CompareTo(Count(kept, name + period)));
            if (leads.FirstOrDefault(static lead => lead != 0) <= 0) continue;
            bool IsPart(string key) => Has(key) && key.EndsWith(period, StringComparison.Ordinal);
            foreach (string key in kept.Keys.Where(IsPart).ToArray()) kept.Remove(key);
            foreach (var (key, value) in others.Where(value => IsPart(value.Key))) kept[key] = value;
        }
    }

    bool Has(string key) => Progress.Concat(Rest).Any(name => Begins(key, name));

    static bool Begins(string key, string name) => key.StartsWith(name, StringComparison.Ordinal);

    /// <summary>Numbers from the services are long.</summary>
    static long Count(SortedDictionary<string, object> kept, string key) =>
        kept.GetValueOrDefault(key) switch { int count => count, long count => count, _ => 0 };
}
