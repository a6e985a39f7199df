namespace Zephra;

/// <summary>Tells the senders what happens in the game. From any thread; they hear it on the main thread.</summary>
public static partial class AnalyticsHelper
{
    const ANALYTICS_TYPE Usual = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FACEBOOK | ANALYTICS_TYPE.FIREBASE;

    static readonly List<IAnalyticsSender> senders = [];

    /// <summary>False where its destination has a sender already.</summary>
    public static bool AddSender(IAnalyticsSender sender)
    {
        if (senders.Exists(known => known.AnalyticsType == sender.AnalyticsType)) return false;
        senders.Add(sender);
        return true;
    }

    /// <summary>The one of that destination. False where it has none.</summary>
    public static bool RemoveSender(IAnalyticsSender sender) =>
        senders.RemoveAll(known => known.AnalyticsType == sender.AnalyticsType) > 0;

    public static int SenderCount => senders.Count;

    /// <summary>When the game ends: what they still have to send is on the disk then.</summary>
    public static void CloseSenders()
    {
        foreach (var sender in senders) (sender as IDisposable)?.Dispose();
        senders.Clear();
    }

    /// <summary>The values are called "v1", "v2" and so on.</summary>
    public static bool LogEvent(string eventName, params ReadOnlySpan<object?> values) => LogEvent(eventName, Usual, values);

    public static bool LogEvent(string eventName, ANALYTICS_TYPE mask, params ReadOnlySpan<object?> values) =>
        LogEvent(eventName, mask, new EventParameters().SetValues(values));

    public static bool LogEvent<T>(string eventName, ANALYTICS_TYPE mask, IEnumerable<KeyValuePair<string, T>> named) =>
        LogEvent(eventName, mask, EventParameters.CreateFromStringDict(named));

    /// <summary>False where the event may not be sent, or names something twice.</summary>
    public static bool LogEvent(string eventName, ANALYTICS_TYPE mask, EventParameters parameters)
    {
        if (!Platform.IsReportAllowed || !Guard.Try(parameters.CheckAndConvert, $"Event {eventName}")) return false;
        Debugger.Assert(AnalyticsUtils.IsAlphanumericOrUnderscore(eventName),
            $"eventName must contain only alphanumeric or underscore, eventName : {eventName}");
        string name = Clean(eventName);
        foreach (var sender in senders)
            if (mask.HasFlag(sender.AnalyticsType)) Guard.Try(() =>
            {
                var own = parameters.Build(sender);
                TaskManager.ExecuteOnMainThread(() => sender.SendLog(name, own));
            }, $"{sender.AnalyticsType}'s event {name}");
        return true;
    }

    public static void SetUserProperty(string key, string value, ANALYTICS_TYPE mask = ANALYTICS_TYPE.ALL)
    {
        if (!Platform.IsReportAllowed) return;
        foreach (var sender in senders)
            if (mask.HasFlag(sender.AnalyticsType)) Guard.Try(() => sender.SetUserProperty(Clean(key), value));
    }

    /// <summary>What the first of these destinations knows; empty where none does.</summary>
    public static string GetUserProperty(string key, ANALYTICS_TYPE mask = ANALYTICS_TYPE.ALL) =>
        senders.Find(sender => mask.HasFlag(sender.AnalyticsType))?.GetUserProperty(Clean(key)) ?? "";

    /// <summary>Between two passes of those who keep events until they're sent.</summary>
    public static void SetLogInterval(int milliseconds)
    {
        foreach (var sender in senders.OfType<IAnalyticsRequestableSender>()) sender.Interval = milliseconds;
    }

    /// <summary>How many events may be on their way to each destination.</summary>
    public static void SetLogCountAtOnce(int count)
    {
        foreach (var sender in senders.OfType<IAnalyticsRequestableSender>()) sender.RequestCountAtOnce = count;
    }

    static string Clean(string name) => AnalyticsUtils.Convert2AlphanumericOrUnderscore(name);
}
