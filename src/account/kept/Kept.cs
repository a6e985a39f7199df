namespace Zephra;

/// <summary>
/// A saved value of the player. It's saved with every change, synced to the player's other computers, and replaced when another player
/// signs in. Exceptions are set in the declaration:
/// <code>
/// static readonly Kept&lt;bool> isWelcomed = new("WELCOMED");
/// static readonly Kept&lt;float> volume = new("VOLUME", 1) { StaysHere = true };
/// static readonly Kept&lt;int> broken = new("MISSION_BLOCKS") { Of = Period.Day };
/// </code>
/// Records and lists must be replaced as a whole, never changed in place.
/// </summary>
public sealed class Kept<T>(string key, T fallback = default!)
{
    /// <summary>
    /// The number of periods whose values are kept. If there are more, the earliest are deleted. A limit by age would delete all values as
    /// soon as the clock is wrong once.
    /// </summary>
    const int MaxPeriods = 60;

    /// <summary>
    /// The format of a moment, with its time zone. Without the time zone, an event of two days would end hours early for a player who flies
    /// east.
    /// </summary>
    const string MomentForm = "MM/dd/yyyy HH:mm:sszzz";

    readonly T fallback = fallback;
    string? baseKey;
    (int Number, string Key) last;

    /// <summary>Whether the value belongs to this computer, such as a window's size, instead of to the player.</summary>
    public bool StaysHere { get; init; }

    /// <summary>
    /// The period to which the value belongs, such as a day or a season. Each period begins with the fallback. If a wrong clock is set
    /// right, the value of the earlier period is there again. For values that stay on this computer, only that of the last period is kept.
    /// </summary>
    public Func<int>? Of { get; init; }

    /// <summary>The longest time that a date can lie in the future. A later date was written under a wrong clock, and is ignored.</summary>
    public TimeSpan MaxAhead { get; init; }

    /// <summary>
    /// The key from the declaration. The value's keys in the preferences begin with it, unless the value stays on this computer.
    /// </summary>
    public string Key => key;

    public T Value
    {
        get => Preferences.Find(CurrentKey) is { } saved ? Read(saved) : Fallback;
        set
        {
            string at = CurrentKey;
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

    /// <summary>The value of one part, such as a level or a reward, under a key of its own.</summary>
    public Kept<T> this[object part] => new($"{key}{part}", fallback) { StaysHere = StaysHere, Of = Of, MaxAhead = MaxAhead };

    /// <summary>Returns the value of the given period.</summary>
    public Kept<T> In(int period) => new(key, fallback) { StaysHere = StaysHere, Of = () => period, MaxAhead = MaxAhead };

    /// <summary>The numbers of all periods that have a value, the earliest first.</summary>
    public IEnumerable<int> Periods => Preferences.KeysFrom($"{BaseKey}@")
        .Select(key => int.TryParse(key.AsSpan(key.LastIndexOf('@') + 1), out int number) ? number : -1)
        .Where(number => number >= 0).Order();

    /// <summary>
    /// The value while none is saved. It's a new object each time: a caller who changes a list must not change it for others.
    /// </summary>
    T Fallback => fallback is null or string or ValueType ? fallback : Json.Compact.Read<T>(Json.Compact.Write(fallback))!;

    string BaseKey => baseKey ??= StaysHere ? DeviceSettings.KeyHere(key) : key;

    /// <summary>The value's current key in the preferences.</summary>
    internal string CurrentKey
    {
        get
        {
            if (Of == null) return BaseKey;
            int now = Of();
            if (last.Key == null || last.Number != now) last = (now, $"{BaseKey}@{now}");
            return last.Key;
        }
    }

    void ClearAway()
    {
        foreach (int period in Periods.SkipLast(StaysHere ? 0 : MaxPeriods)) Preferences.Delete($"{BaseKey}@{period}");
    }

    T Read(object saved)
    {
        if (saved is T same) return same;
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        if (type == typeof(bool)) return (T)(object)(saved is not (0 or "" or "no"));
        if (type.IsEnum && saved is int number) return (T)Enum.ToObject(type, number);
        if (saved is not string { Length: > 0 } text) return Fallback;
        if (type == typeof(DateTime))
            return DateTime.TryParse(text, out var date) && ServerTimeManager.IsCredible(date, MaxAhead) ? (T)(object)date : fallback;
        if (Json.Compact.TryRead(text, out T? read, out string fault)) return read;
        Debugger.Error($"\"{CurrentKey}\" holds no {type.Name}: {fault}");
        return Fallback;
    }

    static object? Write(T value) => value switch
    {
        null => null,
        int or float or string => value,
        bool isSo => isSo ? 1 : 0,
        Enum => Convert.ToInt32(value),
        DateTime { Kind: DateTimeKind.Local } moment => moment.ToString(MomentForm),
        DateTime date => $"{date}",
        _ => Json.Compact.Write(value),
    };
}
