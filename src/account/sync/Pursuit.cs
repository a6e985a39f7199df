namespace Zephra;

/// <summary>
/// Something that the player is in the middle of, such as a weekend's levels, with the keys of its saved values. When two saves are joined,
/// all of these values come from the save that has got further in the same period.
/// </summary>
/// <param name="Progress">
/// The prefixes of the keys that say how far the player has got, the most important first. The keys end with the period.
/// </param>
/// <param name="Rest">The prefixes of the keys of all other values.</param>
sealed record Pursuit(string[] Progress, params string[] Rest)
{
    static readonly Pursuit[] all = [CustomAdventureManager.Weekend, MissionPopup.Mission, ClassicMode.Record, EventManager.Prizes];

    static readonly KeptDays[] days = [Daily7RewardManager.days, WelcomeBackManager.seen];

    /// <summary>
    /// Adds what the player has reached in the other save to this one. For saves of the same account, also adds all values that only the
    /// other one has. Returns whether anything was added.
    /// </summary>
    public static bool Join(SortedDictionary<string, object> kept, SortedDictionary<string, object> others, bool isSameAccount)
    {
        var before = kept.ToArray();
        foreach (var pursuit in all) pursuit.GoOn(kept, others);
        foreach (var list in days) list.Join(kept, others);
        if (isSameAccount)
        {
            UserNickNameManager.Name.GoOn(kept, others); // another account keeps its own name
            foreach (var (key, value) in others.Where(value => !Array.Exists(all, pursuit => pursuit.Has(value.Key))))
                kept.TryAdd(key, value);
        }
        return !kept.SequenceEqual(before);
    }

    void GoOn(SortedDictionary<string, object> kept, SortedDictionary<string, object> others)
    {
        string[] periods = [.. from name in Progress from key in others.Keys where Begins(key, name) select key[name.Length..]];
        foreach (string period in periods.Distinct())
        {
            var leads = Progress.Select(name => Count(others, name + period).CompareTo(Count(kept, name + period)));
            if (leads.FirstOrDefault(lead => lead != 0) <= 0) continue;
            bool IsPart(string key) => Has(key) && key.EndsWith(period);
            foreach (string key in kept.Keys.Where(IsPart).ToArray()) kept.Remove(key);
            foreach (var (key, value) in others.Where(value => IsPart(value.Key))) kept[key] = value;
        }
    }

    bool Has(string key) => Progress.Concat(Rest).Any(name => Begins(key, name));

    static bool Begins(string key, string name) => key.StartsWith(name);

    /// <summary>Returns the number that is saved under a key, or 0. Numbers from the services are longs.</summary>
    static long Count(SortedDictionary<string, object> kept, string key) =>
        kept.GetValueOrDefault(key) switch { int count => count, long count => count, _ => 0 };
}
