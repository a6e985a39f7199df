namespace Zephra;

/// <summary>Stores when timers start and end, by the number of the <see cref="TimerType"/>.</summary>
public interface ITimerDataSource
{
    /// <summary>Returns false if there's no such timer.</summary>
    bool GetTimer(int key, out DateTime startTime, out DateTime endTime);

    void SaveTimer(int key, DateTime startTime, DateTime endTime);

    void ClearTimer(int key);
}

/// <summary>Stores the timers in the player's preferences.</summary>
sealed class KeptTimers : ITimerDataSource
{
    sealed record Times(DateTime Start, DateTime End);

    static readonly Kept<Times?> timers = new("TIMER_KEY_");

    public bool GetTimer(int key, out DateTime startTime, out DateTime endTime)
    {
        var known = timers[key].Value;
        (startTime, endTime) = known == null ? default : (known.Start, known.End);
        return known != null;
    }

    public void SaveTimer(int key, DateTime startTime, DateTime endTime) => timers[key].Value = new(startTime, endTime);

    public void ClearTimer(int key) => timers[key].Value = null;
}
