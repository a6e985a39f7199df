/*
 * Builds the body of one event request. The base class calls Body within SendLog, but turns the
 * result into JSON later, on the queue's thread.
 */
namespace Zephra;

/// <summary>Sends events to the service that makes the analysts' reports.</summary>
public sealed class AnalyticsFirebaseSender() : RemoteSender("events")
{
    const int MaxTextLength = 100;
    const string Cut = "___";

    public override ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.FIREBASE;

    /// <summary>
    /// Both ToDictionary calls copy, so a property that changes while the event waits doesn't alter
    /// it. The time is in whole microseconds since 1970, ten ticks each.
    /// </summary>
    protected override object Body(string eventName, EventParameters parameters) => new
    {
        app_instance_id = Profile.VID,
        timestamp_micros = (ServerTimeManager.UtcNow - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMicrosecond,
        user_properties = UserProperties.ToDictionary(property => property.Key, property => new { value = property.Value }),
        events = new[]
        {
            new { name = eventName, @params = parameters.ToDictionary(pair => pair.Key, pair => Shorten(eventName, pair.Key, pair.Value)) },
        },
    };

    static object Shorten(string eventName, string key, object value)
    {
        // A text of exactly 100 characters still passes unchanged. Past this line, text is longer
        // than that, so the slice of ten can't fail.
        if (value is not string { Length: > MaxTextLength } text) return value;
        Debugger.Assert(false,
            $"String parameter values can be up to {MaxTextLength} characters long.: ({eventName}, {key}, {text[..10]})");
        return AnalyticsUtils.TruncateText(text, MaxTextLength, Cut);
    }
}
