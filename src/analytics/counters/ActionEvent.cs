namespace Zephra;

/// <summary>
/// A count that outlives the program. It reports each rise, and once each mark that it passes; without marks, that it has begun.
/// </summary>
public sealed class ActionEvent(string key, params int[] marks)
{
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

    /// <summary>Who hears of its marks, and who of each rise.</summary>
    public ANALYTICS_TYPE AnalyticsType { get; init; } = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE | ANALYTICS_TYPE.APPSFLYER;
    public ANALYTICS_TYPE AnalyticsTypeWithOnChange { get; init; } = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE;

    /// <summary>So long after the installation a count of the type INST sends events.</summary>
    public TimeSpan TimeLimit { get; init; } = TimeSpan.FromDays(1);

    /// <summary>What the makers have set from afar.</summary>
    public ActionEventConfig? Config { get; set; }

    public int Value => kept.Value;

    /// <summary>The mark that was reported last, by its place and its value; -1 and 0 before the first.</summary>
    public int SentIndex => sentIndex.Value;
    public int SendValue => marks.ElementAtOrDefault(SentIndex);

    /// <summary>Of the last report.</summary>
    public string CurrentEventName => marks.Length == 0 ? key : $"{key}_{SendValue}";

    internal bool IsTimeout => Type switch
    {
        ActionEventType.INST => Clock.UtcNow - PlatformContext.installed >= TimeLimit,
        ActionEventType.D7 => Clock.Now - PlatformContext.InstallDay >= TimeSpan.FromDays(7),
        ActionEventType.D10 => Clock.Now - PlatformContext.InstallDay >= TimeSpan.FromDays(10),
        _ => false,
    };

    /// <summary>A count of the type INST without marks reports only its beginning.</summary>
    public bool IsSendable => !IsTimeout && (Type != ActionEventType.INST || marks.Length > 0 || Value <= 1);

    /// <summary>A value that isn't above the present one is ignored.</summary>
    public void SetValue(int value)
    {
        if (value <= Value) return;
        kept.Value = value;
        OnChangeValue.Call(key, value);
        if (ReportsChanges) AnalyticsHelper.LogEvent(key, AnalyticsTypeWithOnChange, value);
        CheckAndSend();
    }

    /// <summary>Reports the marks that are due.</summary>
    public void CheckAndSend()
    {
        if (!IsSendable) return;
        if (marks.Length == 0)
        {
            Send();
            return;
        }
        int last = Array.FindLastIndex(marks, mark => Marks == ActionEventMarks.Exact ? mark == Value : mark <= Value);
        int first = Marks switch
        {
            ActionEventMarks.Interpolated => SentIndex + 1,
            ActionEventMarks.Fit => Math.Max(last, SentIndex + 1),
            _ => Math.Max(last, 0),
        };
        for (int i = first; i <= last; i++)
        {
            sentIndex.Value = i;
            Send();
        }
    }

    void Send()
    {
        AnalyticsHelper.LogEvent(CurrentEventName, AnalyticsType, 1);
        OnSendEvent.Call(key, Value);
    }

    /// <summary>It begins anew. Marks that it passes again aren't reported again, unless it must hit them.</summary>
    public void Reset()
    {
        kept.Value = 0;
        OnResetValue.Call(key, 0);
    }
}
