namespace QarthModule.Utility;

/// <summary>Moments to wait for, by keys of their own. They are kept from run to run.</summary>
public static class TimerManager
{
    static readonly Kept<string> kept = new("", "");

    public static void SetTimer(string key, DateTime destTime) => kept[key].Value = destTime.ToExactString();

    /// <summary>Null where none was set.</summary>
    public static Timer? GetTimer(string key) =>
        kept[key].Value.ToExactDateTimeOrDefault() is var time && time != default ? new(time) : null;
}
