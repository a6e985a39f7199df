namespace Zephra;

/// <summary>
/// Sends analytics events to the registered senders. Events can be logged on any thread; the senders get them on the main thread.
/// </summary>
public static partial class AnalyticsHelper
{
    const ANALYTICS_TYPE Usual = ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FACEBOOK | ANALYTICS_TYPE.FIREBASE;

    static readonly List<IAnalyticsSender> senders = [];

    /// <summary>Adds a sender. Returns false if there's one for the same destination already.</summary>
    public static bool AddSender(IAnalyticsSender sender)
    {
        if (senders.Exists(known => known.AnalyticsType == sender.AnalyticsType)) return false;
        senders.Add(sender);
        return true;
    }

    /// <summary>Removes the sender with the same destination. Returns false if there's none.</summary>
    public static bool RemoveSender(IAnalyticsSender sender) => senders.RemoveAll(known => known.AnalyticsType == sender.AnalyticsType) > 0;

    public static int SenderCount => senders.Count;

    /// <summary>Closes and removes all senders when the game ends. Afterwards the events that they queued are on the disk.</summary>
    public static void CloseSenders()
    {
        foreach (var sender in senders) (sender as IDisposable)?.Dispose();
        senders.Clear();
    }

    /// <summary>Logs an event to the usual destinations. The values get the names "v1", "v2" and so on.</summary>
    public static bool LogEvent(string eventName, params ReadOnlySpan<object?> values) => LogEvent(eventName, Usual, values);

    public static bool LogEvent(string eventName, ANALYTICS_TYPE mask, params ReadOnlySpan<object?> values) =>
        LogEvent(eventName, mask, new EventParameters().SetValues(values));

    public static bool LogEvent<T>(string eventName, ANALYTICS_TYPE mask, IEnumerable<KeyValuePair<string, T>> named) =>
        LogEvent(eventName, mask, EventParameters.CreateFromStringDict(named));

    /// <summary>Logs an event. Returns false if the player's consent is missing, or if two parameters have the same name.</summary>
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

    /// <summary>
    /// Returns a property of the player, as the first sender for one of these destinations knows it. Empty if that sender doesn't know it.
    /// </summary>
    public static string GetUserProperty(string key, ANALYTICS_TYPE mask = ANALYTICS_TYPE.ALL) =>
        senders.Find(sender => mask.HasFlag(sender.AnalyticsType))?.GetUserProperty(Clean(key)) ?? "";

    /// <summary>Sets the pause between two batches of queued events.</summary>
    public static void SetLogInterval(int milliseconds)
    {
        foreach (var sender in senders.OfType<IAnalyticsRequestableSender>()) sender.Interval = milliseconds;
    }

    /// <summary>Sets the number of events that may be under way to each destination at the same time.</summary>
    public static void SetLogCountAtOnce(int count)
    {
        foreach (var sender in senders.OfType<IAnalyticsRequestableSender>()) sender.RequestCountAtOnce = count;
    }

    static string Clean(string name) => AnalyticsUtils.Convert2AlphanumericOrUnderscore(name);
}
