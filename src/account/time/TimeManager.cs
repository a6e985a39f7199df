namespace Zephra;

/// <summary>Countdowns by id, which end with the program. The timers of the <see cref="TimerManager"/> are kept from run to run.</summary>
public static class TimeManager
{
    /// <summary>A countdown. Its times are in the player's time zone.</summary>
    public sealed record OneTimer(DateTime startTime, DateTime endTime)
    {
        internal CancellationTokenSource Cancellation { get; } = new();
    }

    static readonly PerRun<Dictionary<string, OneTimer>> runtimeTimers = new(() => []);

    /// <summary>
    /// Counts down by the services' time or by the computer's clock, and writes the remaining time to the label every second. If there's a
    /// countdown with this id already, nothing happens.
    /// </summary>
    public static void StartTimer(
        string id, DateTime endTime, Label? targetText = null, bool useLocalTimer = false, Action? endCallback = null)
    {
        var timer = new OneTimer(ServerTimeManager.Now, endTime);
        if (runtimeTimers.Value.TryAdd(id, timer)) StartRemainTimerAsync(timer, targetText, useLocalTimer, endCallback).Forget();
    }

    public static OneTimer? GetTimer(string id) => runtimeTimers.Value.GetValueOrDefault(id);

    /// <summary>Stops a countdown without calling its `endCallback`.</summary>
    public static void StopTimer(string id)
    {
        if (runtimeTimers.Value.Remove(id, out var timer)) timer.Cancellation.Cancel();
    }

    public static string GenerateRemainTimeText(TimeSpan remainTime, string endTimeText) =>
        remainTime > TimeSpan.Zero ? Timer.Format(remainTime) : endTimeText;

    static async Task StartRemainTimerAsync(OneTimer timer, Label? targetText, bool useLocalTimer, Action? endCallback)
    {
        string finished = $"{new Phrase("Finished!")}";
        for (var left = Left(); left >= TimeSpan.FromSeconds(1); await After.Seconds(1, timer.Cancellation.Token))
        {
            left = Left();
            Show(GenerateRemainTimeText(left, finished));
        }
        Show(finished);
        endCallback?.Invoke();

        TimeSpan Left() => timer.endTime - (useLocalTimer ? Clock.Now : ServerTimeManager.Now);

        void Show(string text)
        {
            if (targetText is { IsDestroyed: false }) targetText.Text = text;
        }
    }
}
