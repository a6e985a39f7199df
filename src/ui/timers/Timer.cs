namespace Zephra;

/// <summary>
/// Shows how much time is left, second by second, and calls back when it has run out. It goes on while its screen is switched off.
/// </summary>
public sealed class Timer(Label timerText) : Component
{
    CancellationTokenSource? cancellationTokenSource;
    DateTime end = DateTime.MaxValue;

    public bool IsTimerWorking => cancellationTokenSource != null;

    /// <summary>
    /// Starts a countdown in place of the current one. It runs until canTimer returns false. If canTimer is false from the beginning,
    /// nothing happens.
    /// </summary>
    public void StartTimer(Func<bool> canTimer, Func<TimeSpan> getRemainTime, Action? endCallback, string finishText)
    {
        if (!canTimer()) return;
        StopTimer();
        cancellationTokenSource = new();
        Count(canTimer, getRemainTime, endCallback, finishText, cancellationTokenSource.Token).Forget();
    }

    /// <summary>
    /// Counts down until no time is left. If none is left now, the final text is shown at once, and endCallback isn't called.
    /// </summary>
    public void CountDown(Func<TimeSpan> getRemainTime, Action? endCallback = null, string finishText = "Finished!")
    {
        SetTimerText(finishText);
        StartTimer(() => getRemainTime() > TimeSpan.Zero, getRemainTime, endCallback, finishText);
    }

    /// <summary>
    /// Counts down to a moment of the services' clock. Used by popups that show a season, a day or an offer: they end with it, and never go
    /// on with the time of the next one.
    /// </summary>
    public void CountDown(DateTime end, Action? endCallback = null, string finishText = "Finished!")
    {
        this.end = end;
        CountDown(() => end - ServerTimeManager.Now, endCallback, finishText);
    }

    /// <summary>
    /// Whether the end of the countdown has come. A button that sells something until then must test this when it's pressed: after a
    /// computer wakes from sleep, the click comes before the next second is counted.
    /// </summary>
    public bool HasEnded => ServerTimeManager.Now >= end;

    /// <summary>Stops the countdown. The text stays as it is, and endCallback isn't called.</summary>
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

        // The countdown may have been stopped while it waited for the next second.
        bool IsOver() => IsDestroyed || cancel.IsCancellationRequested;
    }

    public static string Format(TimeSpan span) =>
        span.Days > 0 ? $"{new Phrase("{0} days", span.Days)}" : $"{span.Hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";
}
