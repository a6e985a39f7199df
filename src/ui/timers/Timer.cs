namespace Zephra;

/// <summary>
/// Shows the remaining time, updated every second, and calls back when it has run out. The countdown continues while its screen is hidden.
/// </summary>
public sealed class Timer(Label timerText) : Component
{
    CancellationTokenSource? cancellationTokenSource;
    DateTime end = DateTime.MaxValue;

    public bool IsTimerWorking => cancellationTokenSource != null;

    /// <summary>
    /// Starts a countdown, which replaces the current one. It runs as long as `canTimer` returns true. If `canTimer` returns false at once,
    /// nothing happens.
    /// </summary>
    public void StartTimer(Func<bool> canTimer, Func<TimeSpan> getRemainTime, Action? endCallback, string finishText)
    {
        if (!canTimer()) return;
        StopTimer();
        cancellationTokenSource = new();
        Count(canTimer, getRemainTime, endCallback, finishText, cancellationTokenSource.Token).Forget();
    }

    /// <summary>Counts down until no time remains. If none remains now, only the text is set, and the callback isn't called.</summary>
    public void CountDown(Func<TimeSpan> getRemainTime, Action? endCallback = null, string finishText = "Finished!")
    {
        SetTimerText(finishText);
        StartTimer(() => getRemainTime() > TimeSpan.Zero, getRemainTime, endCallback, finishText);
    }

    /// <summary>
    /// Counts down to a fixed moment by the services' clock, such as the end of a season. With a function for the remaining time, the
    /// countdown could go on with the next season.
    /// </summary>
    public void CountDown(DateTime end, Action? endCallback = null, string finishText = "Finished!")
    {
        this.end = end;
        CountDown(() => end - ServerTimeManager.Now, endCallback, finishText);
    }

    /// <summary>
    /// Whether the countdown is over. Popups with an offer that ends with the countdown check this at the click, too: when the computer
    /// wakes from sleep, a click may come before the countdown is updated.
    /// </summary>
    public bool HasEnded => ServerTimeManager.Now >= end;

    /// <summary>Stops the countdown. The text stays as it is, and the callback isn't called.</summary>
    public void StopTimer()
    {
        cancellationTokenSource?.Cancel();
        cancellationTokenSource = null;
    }

    public void SetTimerText(Phrase text) => timerText.Say(text);

    async Task Count(Func<bool> canTimer, Func<TimeSpan> getRemainTime, Action? endCallback, string finishText, CancellationToken cancel)
    {
        while (!IsOver() && canTimer())
        {
            var remaining = getRemainTime();
            timerText.Text = Format(remaining);

            // The last wait is shorter than a second: otherwise an offer could still be bought after its end.
            await After.Seconds(Math.Clamp(remaining.TotalSeconds, 0, 1), cancel);
        }
        if (IsOver()) return;
        StopTimer();
        SetTimerText(finishText);
        endCallback?.Invoke();

        // Whether the countdown was stopped, or its object destroyed, since the last update.
        bool IsOver() => IsDestroyed || cancel.IsCancellationRequested;
    }

    public static string Format(TimeSpan span) =>
        span.Days > 0 ? $"{new Phrase("{0} days", span.Days)}" : $"{span.Hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";
}
