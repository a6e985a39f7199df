namespace Zephra;

/// <summary>
/// The days on which something has happened to the player. If the computer's clock was wrong, a stored day may lie in the future. Such a
/// day doesn't count until it has come.
/// </summary>
public sealed class KeptDays(string key)
{
    /// <summary>The number of days that are stored one by one. Earlier days are only counted.</summary>
    const int MaxDays = 60;

    sealed record Days(int Earlier, int[] Numbers);

    readonly Kept<Days> kept = new(key, new(0, []));

    IEnumerable<int> SoFar => kept.Value.Numbers.Where(day => day <= Period.LatestDay());

    public int Count => kept.Value.Earlier + SoFar.Count();

    /// <summary>The last day, or null if there was none yet.</summary>
    public DateTime? Last => SoFar.LastOrDefault() is not 0 and var day ? Period.DateOf(day) : null;

    /// <summary>
    /// Returns whether something has happened on this day. Days that are only counted have no dates: if there are any, the answer is true
    /// for every day before the stored ones.
    /// </summary>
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

    /// <summary>For tests: sets the number of days and the last one.</summary>
    internal void Set(int count, DateTime? last) => kept.Value = last is { } day ? new(count - 1, [Period.NumberOf(day)]) : new(count, []);
}
