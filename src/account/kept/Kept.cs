using System.Globalization;

namespace Zephra;

/// <summary>
/// Something that is kept of the player: it's saved with every change, goes with him to his other computers, and ends when somebody else
/// signs in. What is otherwise, its declaration says:
/// <code>
/// static readonly Kept&lt;bool> isWelcomed = new("WELCOMED");
/// static readonly Kept&lt;float> volume = new("VOLUME", 1) { StaysHere = true };
/// static readonly Kept&lt;int> broken = new("MISSION_BLOCKS") { Of = Period.Day };
/// </code>
/// Records and lists are replaced as a whole, never changed in place.
/// </summary>
public sealed class Kept<T>(string key, T fallback = default!)
{
    /// <summary>
    /// So many periods' values are kept. Older ones are cleared away by their number, not by their age: a date that is wrong once can't do
    /// that.
    /// </summary>
    const int MostPeriods = 60;

    /// <summary>With its time zone: what lasts two days from a moment on would else end hours early for a player who flies east.</summary>
    const string MomentForm = "MM/dd/yyyy HH:mm:sszzz";

    readonly T fallback = fallback;
    string? place;
    (int Number, string Place) last;

    /// <summary>It belongs to this computer, whoever plays: a window's size, not a player's progress.</summary>
    public bool StaysHere { get; init; }

    /// <summary>
    /// It belongs to a period, such as a day or a season: the next one begins with the fallback, and whoever comes back to an earlier one,
    /// since the clock was wrong meanwhile, finds what was there. Of the computer's values only the last period's is kept.
    /// </summary>
    public Func<int>? Of { get; init; }

    /// <summary>
    /// For a date: how far ahead its rule can lead. What lies further ahead was written under a wrong clock, and counts as none.
    /// </summary>
    public TimeSpan Ahead { get; init; }

    /// <summary>How the keys begin that it has in the preferences.</summary>
    public string Key => key;

    public T Value
    {
        get => Preferences.Find(Place) is { } saved ? Read(saved) : Fallback;
        set
        {
            string at = Place;
            object? written = Write(value);
            if (written == null || written.Equals(Write(fallback))) Preferences.Delete(at);
            else
            {
                if (Of != null && !Preferences.Has(at)) ClearAway();
                Preferences.Set(at, written);
            }
            Preferences.Save();
        }
    }

    /// <summary>One of many such values: of a level, of a prize.</summary>
    public Kept<T> this[object part] => new($"{key}{part}", fallback) { StaysHere = StaysHere, Of = Of, Ahead = Ahead };

    /// <summary>That of another period.</summary>
    public Kept<T> In(int period) => new(key, fallback) { StaysHere = StaysHere, Of = () => period, Ahead = Ahead };

    /// <summary>The periods that have a value, the earliest first.</summary>
    public IEnumerable<int> Periods => Preferences.KeysFrom($"{Home}@")
        .Select(static key => int.TryParse(key.AsSpan(key.LastIndexOf('@') + 1), out int number) ? number : -1)
        .Where(static number => number >= 0).Order();

    /// <summary>A new one each time, as what is saved is: whoever fills a list that he was given fills only his own.</summary>
    T Fallback => fallback is null or string or ValueType ? fallback : Json.Compact.Read<T>(Json.Compact.Write(fallback))!;

    string Home => place ??= StaysHere ? DeviceSettings.Place(key) : key;

    /// <summary>Its key in the preferences now.</summary>
    internal string Place
    {
        get
        {
            if (Of == null) return Home;
            int now = Of();
            if (last.Place == null || last.Number != now) last = (now, $"{Home}@{now}");
            return last.Place;
        }
    }

    void ClearAway()
    {
        foreach (int period in Periods.SkipLast(StaysHere ? 0 : MostPeriods)) Preferences.Delete($"{Home}@{period}");
    }

    T Read(object saved)
    {
        if (saved is T same) return same;
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        if (type == typeof(bool)) return (T)(object)(saved is not (0 or "" or "no"));
        if (type.IsEnum && saved is int number) return (T)Enum.ToObject(type, number);
        if (saved is not string { Length: > 0 } text) return Fallback;
        if (type == typeof(DateTime))
            return DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) && ServerTimeManager.IsCredible(date, Ahead)
                ? (T)(object)date : fallback;
        if (Json.Compact.TryRead(text, out T? read, out string fault)) return read;
        Debugger.Error($"\"{Place}\" holds no {type.Name}: {fault}");
        return Fallback;
    }

    static object? Write(T value) => value switch
    {
        null => null,
        int or float or string => value,
        bool isSo => isSo ? 1 : 0,
        Enum => Convert.ToInt32(value, CultureInfo.InvariantCulture),
        DateTime { Kind: DateTimeKind.Local } moment => moment.ToString(MomentForm, CultureInfo.InvariantCulture),
        DateTime date => date.ToString(CultureInfo.InvariantCulture),
        _ => Json.Compact.Write(value),
    };
}
