namespace Zephra;

/// <summary>
/// A count that outlives the program. It reports each rise, and once each mark that it passes; without marks, that it has begun.
/// </summary>
public sealed class ActionEvent(string key, params int[] marks)
{
    const ANALYTICS_TYPE Marked = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE | ANALYTICS_TYPE.APPSFLYER;
    const ANALYTICS_TYPE Changed = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE;

    readonly Kept<int> kept = new($"{key}_Value") { StaysHere = true };

    /// <summary>Of the last mark that was reported.</summary>
    readonly Kept<int> sentIndex = new($"{key}_SentIndex", -1) { StaysHere = true };

    /// <summary>
    /// Told with the key and the value: before anything is reported of it, after it began anew, and after each report of a mark.
    /// </summary>
    public event Action<string, int>? OnChangeValue, OnResetValue, OnSendEvent;

    public string Key => key;
    public int FirstMark => marks.FirstOrDefault();

    public ActionEventType Type { get; init; } = ActionEventType.LT;
    public ActionEventMarks Marks { get; init; }

    /// <summary>Whether each rise is reported.</summary>
    public bool ReportsChanges { get; init; } = true;

    public int Value => kept.Value;

    internal bool IsTimeout => Type switch
    {
        ActionEventType.INST => Clock.UtcNow - PlatformContext.installed >= TimeSpan.FromDays(1),
        ActionEventType.D7 => Clock.Now - PlatformContext.InstallDay >= TimeSpan.FromDays(7),
        ActionEventType.D10 => Clock.Now - PlatformContext.InstallDay >= TimeSpan.FromDays(10),
        _ => false,
    };

    /// <summary>A value that isn't above the present one is ignored.</summary>
    public void SetValue(int value)
    {
        if (value <= Value) return;
        kept.Value = value;
        OnChangeValue.Call(key, value);
        if (ReportsChanges) AnalyticsHelper.LogEvent(key, Changed, value);
        if (!IsTimeout) Report(value);
    }

    void Report(int value)
    {
        if (marks.Length == 0)
        {
            if (Type != ActionEventType.INST || value == 1) Send(key, value);
            return;
        }
        int last = Array.FindLastIndex(marks, mark => Marks == ActionEventMarks.Exact ? mark == value : mark <= value);
        int first = Marks switch
        {
            ActionEventMarks.Interpolated => sentIndex.Value + 1,
            ActionEventMarks.Fit => Math.Max(last, sentIndex.Value + 1),
            _ => Math.Max(last, 0),
        };
        for (int i = first; i <= last; i++)
        {
            sentIndex.Value = i;
            Send($"{key}_{marks[i]}", value);
        }
    }

    void Send(string name, int value)
    {
        AnalyticsHelper.LogEvent(name, Marked, 1);
        OnSendEvent.Call(key, value);
    }

    /// <summary>It begins anew. Marks that it passes again aren't reported again, unless it must hit them.</summary>
    public void Reset()
    {
        kept.Value = 0;
        OnResetValue.Call(key, 0);
    }
}
