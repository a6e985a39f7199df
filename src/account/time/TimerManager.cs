namespace Zephra;

public enum TimerEventType { TimerAdded, TimerRunning, TimerEnd }

/// <summary>
/// Named timers, which are kept from run to run. They run by the services' time.
/// <code>
/// TimerManager.AddTimerSecond(TimerType.TeamRequestHeartCooltime, 4 * 3600);
/// int key = TimerManager.AddListener(TimerType.TeamRequestHeartCooltime, TimerEventType.TimerEnd, (start, end) => ...);
/// </code>
/// </summary>
public static class TimerManager
{
    const double IntervalSeconds = 0.333;

    sealed record Times(DateTime Start, DateTime End)
    {
        public bool Contains(DateTime time) => Start <= time && time <= End;
    }

    sealed class Listener(int key, TimerType type, TimerEventType eventType, Action<DateTime, DateTime> callback)
    {
        public int Key => key;
        public TimerType Type => type;
        public TimerEventType EventType => eventType;

        /// <summary>The last end time for which the listener was called. It's called only once for each end time.</summary>
        public DateTime Heard { get; set; }

        public void Tell(Times times) => Guard.Try(() => callback(times.Start, times.End));
    }

    static readonly PerRun<ITimerDataSource> dataSource = new(() => new KeptTimers());
    static readonly PerRun<List<Listener>> all = new(() => []);
    static readonly PerRun<int> lastKey = new();

    static List<Listener> listeners => all.Value;

    static DateTime UtcNow => ServerTimeManager.UtcNow;

    /// <summary>Sets where timers are stored.</summary>
    public static void Initialize(ITimerDataSource timers) => dataSource.Value = timers;

    // ---- Timers ----

    public static void AddTimer(TimerType type, int min) => AddTimerSecond(type, min * 60);

    /// <summary>Starts a timer with this length in seconds, or adds the length to the timer that is running.</summary>
    public static void AddTimerSecond(TimerType type, int seconds)
    {
        var times = Load(type) is { } known && known.Contains(UtcNow) ? known : new(UtcNow, UtcNow);
        Save(type, times with { End = times.End.AddSeconds(seconds) });
    }

    public static void AddTimer(TimerType type, DateTime endTime)
    {
        var known = Load(type);
        if (known?.End == endTime) return;
        if (known?.End > endTime) Debugger.Warning($"AddTimer {type} savedTime({known.End}) is longer than passedTime({endTime})");
        Save(type, new(known?.Start ?? UtcNow, endTime));
    }

    public static bool IsRunning(TimerType type) => Load(type)?.Contains(UtcNow) == true;

    public static void ClearTimer(TimerType type) => dataSource.Value.ClearTimer(type.Val);

    /// <summary>Returns the end of a timer, or the earliest possible time if there's no such timer.</summary>
    public static DateTime GetEndTime(TimerType type) => Load(type)?.End ?? default;

    static Times? Load(TimerType type) => dataSource.Value.GetTimer(type.Val, out var start, out var end) ? new(start, end) : null;

    static void Save(TimerType type, Times times)
    {
        dataSource.Value.SaveTimer(type.Val, times.Start, times.End);
        foreach (var listener in ListenersTo(type, TimerEventType.TimerAdded)) listener.Tell(times);
    }

    // ---- Listeners ----

    /// <summary>
    /// Depending on the event type, calls back when a timer is added, three times a second while it runs, or once when it has ended, even
    /// if it ended while the program wasn't running. Returns a number for <see cref="RemoveListener"/>.
    /// </summary>
    public static int AddListener(TimerType type, TimerEventType eventType, Action<DateTime, DateTime> callback)
    {
        if (lastKey.Value == 0) Watch().Forget();
        listeners.Add(new(++lastKey.Value, type, eventType, callback));
        return lastKey.Value;
    }

    public static void RemoveListener(int key) => listeners.RemoveAll(listener => listener.Key == key);

    /// <summary>Returns a copy, as a listener may add or remove others while it's called.</summary>
    static Listener[] ListenersTo(TimerType type, TimerEventType eventType) =>
        [.. listeners.Where(listener => listener.Type == type && listener.EventType == eventType)];

    static async Task Watch()
    {
        while (true)
        {
            await After.Seconds(IntervalSeconds);
            foreach (var type in listeners.Select(listener => listener.Type).Distinct().ToArray())
                if (Load(type) is { } times) Check(type, times);
        }
    }

    static void Check(TimerType type, Times times)
    {
        if (times.Contains(UtcNow))
            foreach (var listener in ListenersTo(type, TimerEventType.TimerRunning)) listener.Tell(times);
        if (times.End >= UtcNow) return;
        foreach (var listener in ListenersTo(type, TimerEventType.TimerEnd).Where(listener => listener.Heard != times.End))
        {
            listener.Heard = times.End;
            listener.Tell(times);
        }
    }
}
