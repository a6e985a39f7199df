namespace Zephra;

/// <summary>A counter that is kept from run to run. It logs when it rises, and when it passes a threshold.</summary>
public sealed class ActionEvent(string key, params int[] thresholds)
{
    readonly Kept<int> kept = new($"{key}_Value") { StaysHere = true };
    readonly Kept<int> sentIndex = new($"{key}_SentIndex", -1) { StaysHere = true };

    /// <summary>Raised with the key and the new value when the counter rises, before anything is logged.</summary>
    public event Action<string, int>? OnChangeValue;

    /// <summary>Raised with the key and the value after a reset.</summary>
    public event Action<string, int>? OnResetValue;

    /// <summary>Raised with the key and the value after <see cref="CheckAndSend"/> has logged an event.</summary>
    public event Action<string, int>? OnSendEvent;

    public string Key => key;
    public int FirstThreshold => thresholds.FirstOrDefault();

    public ActionEventType Type { get; init; } = ActionEventType.LT;
    public ThresholdRule Rule { get; init; }

    /// <summary>Whether each rise is logged.</summary>
    public bool ReportsChanges { get; init; } = true;

    /// <summary>The services that get the events of <see cref="CheckAndSend"/>.</summary>
    public ANALYTICS_TYPE AnalyticsType { get; init; } = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE | ANALYTICS_TYPE.APPSFLYER;

    /// <summary>The services that get the event for each rise.</summary>
    public ANALYTICS_TYPE AnalyticsTypeWithOnChange { get; init; } = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE;

    /// <summary>The time after the installation during which a counter of type INST is logged.</summary>
    public TimeSpan TimeLimit { get; init; } = TimeSpan.FromDays(1);

    /// <summary>The remote config of this counter, or null if there's none.</summary>
    public ActionEventConfig? Config { get; set; }

    public int Value => kept.Value;

    /// <summary>The index of the last threshold that was logged. -1 before the first one.</summary>
    public int SentIndex => sentIndex.Value;

    /// <summary>The last threshold that was logged. 0 before the first one.</summary>
    public int SendValue => thresholds.ElementAtOrDefault(SentIndex);

    /// <summary>The name of the event for the last threshold that was logged.</summary>
    public string CurrentEventName => thresholds.Length == 0 ? key : $"{key}_{SendValue}";

    internal bool IsTimeout => Type switch
    {
        ActionEventType.INST => Clock.UtcNow - PlatformContext.installed >= TimeLimit,
        ActionEventType.D7 => Clock.Now - PlatformContext.InstallDay >= TimeSpan.FromDays(7),
        ActionEventType.D10 => Clock.Now - PlatformContext.InstallDay >= TimeSpan.FromDays(10),
        _ => false,
    };

    /// <summary>
    /// Whether <see cref="CheckAndSend"/> may log events now. A counter of type INST without thresholds only tells whether something has
    /// happened, so the method logs no values above 1.
    /// </summary>
    public bool IsSendable => !IsTimeout && (Type != ActionEventType.INST || thresholds.Length > 0 || Value <= 1);

    /// <summary>Sets the counter if the value is higher than the current one.</summary>
    public void SetValue(int value)
    {
        if (value <= Value) return;
        kept.Value = value;
        OnChangeValue.Call(key, value);
        if (ReportsChanges) AnalyticsHelper.LogEvent(key, AnalyticsTypeWithOnChange, value);
        CheckAndSend();
    }

    /// <summary>Logs the thresholds that have been passed, or the counter itself if it has none.</summary>
    public void CheckAndSend()
    {
        if (!IsSendable) return;
        if (thresholds.Length == 0)
        {
            Send();
            return;
        }
        int last = Array.FindLastIndex(thresholds, threshold => Rule == ThresholdRule.Exact ? threshold == Value : threshold <= Value);
        int first = Rule switch
        {
            ThresholdRule.Interpolated => SentIndex + 1,
            ThresholdRule.Fit => Math.Max(last, SentIndex + 1),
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

    /// <summary>
    /// Sets the counter to zero. Thresholds that it passes again aren't logged again, unless <see cref="Rule"/> is Exact.
    /// </summary>
    public void Reset()
    {
        kept.Value = 0;
        OnResetValue.Call(key, 0);
    }
}
