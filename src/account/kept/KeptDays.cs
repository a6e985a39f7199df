namespace Zephra;

/// <summary>
/// The days on which something has happened to the player. Days in the future were written under a wrong clock, and don't count until they
/// have come.
/// </summary>
public sealed class KeptDays(string key)
{
    /// <summary>This many days are stored one by one. For all earlier ones only their number is stored.</summary>
    const int MaxDays = 60;

    sealed record Days(int Earlier, int[] Numbers);

    readonly Kept<Days> kept = new(key, new(0, []));

    IEnumerable<int> SoFar => kept.Value.Numbers.Where(static day => day <= Period.LatestDay());

    public int Count => kept.Value.Earlier + SoFar.Count();

    /// <summary>The last day on which it has happened, or null if it never has.</summary>
    public DateTime? Last => SoFar.LastOrDefault() is not 0 and var day ? Period.DateOf(day) : null;

    /// <summary>Whether it has happened on this day. If days were dropped, all days before the stored ones count as well.</summary>
    public bool Has(int day) => kept.Value is var (earlier, days)
        && (days.Contains(day) || earlier > 0 && days is [var first, ..] && day < first);

    public bool HasToday => Has(Period.Day());

    public void AddToday() => Add(Period.Day());

    public void Add(int day)
    {
        if (Has(day)) return;
        var (earlier, days) = kept.Value;
        int[] all = [.. days.Append(day).Order()];
        int over = Math.Max(0, all.Length - MaxDays);
        kept.Value = new(earlier + over, all[over..]);
    }

    /// <summary>Adds the days of another save to this one's.</summary>
    internal void Join(IDictionary<string, object> here, IDictionary<string, object> other)
    {
        var (one, two) = (Read(here), Read(other));
        if (two.Numbers.Except(one.Numbers).Any())
            here[kept.Key] = Json.Compact.Write(new Days(Math.Max(one.Earlier, two.Earlier), [.. one.Numbers.Union(two.Numbers).Order()]));

        Days Read(IDictionary<string, object> values) =>
            values.TryGetValue(kept.Key, out object? text) && Json.Compact.TryRead($"{text}", out Days? days, out _) ? days : new(0, []);
    }

    /// <summary>Sets how often it has happened, and the last day. For tests.</summary>
    internal void Set(int count, DateTime? last) => kept.Value = last is { } day ? new(count - 1, [Period.NumberOf(day)]) : new(count, []);
}
