namespace Zephra;

/// A service that hears what happens in the game.
public interface IAnalyticsSender
{
    /// Its own destination. NONE hears everything.
    ANALYTICS_TYPE AnalyticsType { get; }

    /// The parameters are this sender's own, in the order they were given.
    void SendLog(string eventName, Dictionary<string, object> parameters);

    /// Something that is true of the player from now on.
    void SetUserProperty(string key, string value) { }

    /// Empty where it wasn't told, or where the service gives nothing back.
    string GetUserProperty(string key) => "";
}
