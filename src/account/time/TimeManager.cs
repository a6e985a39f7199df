namespace Zephra;

/// <summary>Countdowns by ids of their own. They end with the program; those of the <see cref="TimerManager"/> outlast it.</summary>
public static class TimeManager
{
    /// <summary>In the player's own time.</summary>
    public sealed record OneTimer(DateTime startTime, DateTime endTime)
    {
        internal CancellationTokenSource Cancellation { get; } = new();
    }

    static readonly PerWorld<Dictionary<string, OneTimer>> runtimeTimers = new(static () => []);

    /// <summary>
    /// By the services' clock, or by the computer's own. The text shows each second what remains. An id counts once, until it's stopped.
    /// </summary>
    public static void StartTimer(
        string id, DateTime endTime, Label? targetText = null, bool useLocalTimer = false, Action? endCallback = null)
    {
        var timer = new OneTimer(ServerTimeManager.Now, endTime);
        if (runtimeTimers.Value.TryAdd(id, timer)) StartRemainTimerAsync(timer, targetText, useLocalTimer, endCallback).Forget();
    }

    public static OneTimer? GetTimer(string id) => runtimeTimers.Value.GetValueOrDefault(id);

    /// <summary>Its listeners aren't told.</summary>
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
