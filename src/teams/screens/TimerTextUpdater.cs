/*
 * Keeps a label in step with one timer while the component is enabled. Enabling registers a
 * listener for the running timer and one for its end, and draws the label at once; disabling
 * removes both by their stored keys. Format needs no component, so other code can use it for any
 * time span.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>Shows the time that is left on a timer, and calls back when the timer ends.</summary>
public sealed class TimerTextUpdater(Label text, TimerType type, TimerFormat format, Action? onTimerEnd = null) : Component
{
    public string finishedText { get; init; } = "Finished!";

    int updateTimerListenerKey, endTimerListenerKey;

    protected override void OnEnabled()
    {
        updateTimerListenerKey = TimerManager.AddListener(type, TimerEventType.TimerRunning, (_, end) => Show(end));
        endTimerListenerKey = TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, end) =>
        {
            Show(end);
            onTimerEnd?.Invoke();
        });
        // Fills the label without waiting for the next timer event. If the end has already passed,
        // this shows the finished text but doesn't call onTimerEnd, which only the end event does.
        Show(TimerManager.GetEndTime(type));
    }

    protected override void OnDisabled()
    {
        TimerManager.RemoveListener(updateTimerListenerKey);
        TimerManager.RemoveListener(endTimerListenerKey);
    }

    void Show(DateTime end)
    {
        var rest = end - ServerTimeManager.UtcNow;
        if (rest > TimeSpan.Zero) text.Text = Format(rest, format);
        else text.Say(finishedText);
    }

    /// <summary>
    /// The first matching case wins, and what a format doesn't cover falls through to the last two.
    /// Heart gives 05:00 for five minutes but 01:30:00 for ninety; Event gives 1D 02h for 26 hours;
    /// Reward below one minute gives 00:00:45.
    /// </summary>
    public static string Format(TimeSpan span, TimerFormat format) => (format, span) switch
    {
        (TimerFormat.Event or TimerFormat.Bundle, { Days: > 0 }) => $"{span:d'D 'hh'h'}",
        (TimerFormat.Heart, { TotalHours: < 1 }) => $"{span:mm\\:ss}",
        (TimerFormat.Reward, { TotalMinutes: >= 1 }) => FormatReward(span),
        (_, { Days: > 0 }) => $"{span:d'D 'hh\\:mm\\:ss}",
        _ => $"{span:hh\\:mm\\:ss}",
    };

    /// <summary>Writes days and hours, or hours and minutes. A part that is 0 is left out.</summary>
    static string FormatReward(TimeSpan span) => span switch
    {
        { Days: > 0, Hours: 0, Minutes: 0 } => $"{new Phrase("{0} Days", span.Days)}",
        { Days: > 0, Hours: 0 } => $"{span:d'd'}",
        { Days: > 0 } => $"{span:d'd 'h'h'}",
        { Hours: 0 } => $"{span:mm'm'}",
        { Minutes: 0 } => $"{span:h'h'}",
        _ => $"{span:h'h 'mm'm'}",
    };
}
