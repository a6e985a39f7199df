namespace QarthModule.Utility;

/// <summary>Deadlines by key, which are kept from run to run.</summary>
public static class TimerManager
{
    static readonly Kept<string> kept = new("", "");

    public static void SetTimer(string key, DateTime destTime) => kept[key].Value = destTime.ToExactString();

    /// <summary>Null if there's no such deadline.</summary>
    public static Timer? GetTimer(string key)
    {
        var time = kept[key].Value.ToExactDateTimeOrDefault();
        return time != default ? new(time) : null;
    }
}
