namespace QarthModule.Utility;

/// <summary>Moments to wait for, by keys of their own. They are kept from run to run.</summary>
public static class TimerManager
{
    public static void SetTimer(string key, DateTime destTime) => PrefsHelper.SetText(key, destTime.ToExactString());

    /// <summary>Null where none was set.</summary>
    public static Timer? GetTimer(string key) =>
        Preferences.GetText(key).ToExactDateTimeOrDefault() is var time && time != default ? new(time) : null;
}
