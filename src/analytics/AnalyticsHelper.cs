namespace Zephra;

/// <summary>
/// Sends analytics events to all registered senders. Can be called from any thread; the senders are called on the main thread.
/// </summary>
public static partial class AnalyticsHelper
{
    const ANALYTICS_TYPE Usual = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FACEBOOK | ANALYTICS_TYPE.FIREBASE;

    static readonly List<IAnalyticsSender> senders = [];

    /// <summary>Adds a sender. Returns false if there's one for its destination already.</summary>
    public static bool AddSender(IAnalyticsSender sender)
    {
        if (senders.Exists(known => known.AnalyticsType == sender.AnalyticsType)) return false;
        senders.Add(sender);
        return true;
    }

    /// <summary>Removes the sender of the same destination. Returns false if there's none.</summary>
    public static bool RemoveSender(IAnalyticsSender sender) =>
        senders.RemoveAll(known => known.AnalyticsType == sender.AnalyticsType) > 0;

    public static int SenderCount => senders.Count;

    /// <summary>Called when the game ends. Events that aren't sent yet are on the disk afterwards.</summary>
    public static void CloseSenders()
    {
        foreach (var sender in senders) (sender as IDisposable)?.Dispose();
        senders.Clear();
    }

    /// <summary>The values get the names "v1", "v2" and so on.</summary>
    public static bool LogEvent(string eventName, params ReadOnlySpan<object?> values) => LogEvent(eventName, Usual, values);

    public static bool LogEvent(string eventName, ANALYTICS_TYPE mask, params ReadOnlySpan<object?> values) =>
        LogEvent(eventName, mask, new EventParameters().SetValues(values));

    public static bool LogEvent<T>(string eventName, ANALYTICS_TYPE mask, IEnumerable<KeyValuePair<string, T>> named) =>
        LogEvent(eventName, mask, EventParameters.CreateFromStringDict(named));

    /// <summary>
    /// Sends an event to these destinations. Returns false if the event may not be sent, or if two of its parameters have the same name.
    /// </summary>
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

    /// <summary>The value that the first of these destinations has stored for the player, or an empty text.</summary>
    public static string GetUserProperty(string key, ANALYTICS_TYPE mask = ANALYTICS_TYPE.ALL) =>
        senders.Find(sender => mask.HasFlag(sender.AnalyticsType))?.GetUserProperty(Clean(key)) ?? "";

    /// <summary>Sets how often queued events are sent.</summary>
    public static void SetLogInterval(int milliseconds)
    {
        foreach (var sender in senders.OfType<IAnalyticsRequestableSender>()) sender.Interval = milliseconds;
    }

    /// <summary>Sets how many events may be under way to each destination at the same time.</summary>
    public static void SetLogCountAtOnce(int count)
    {
        foreach (var sender in senders.OfType<IAnalyticsRequestableSender>()) sender.RequestCountAtOnce = count;
    }

    static string Clean(string name) => AnalyticsUtils.Convert2AlphanumericOrUnderscore(name);
}
