namespace Zephra;

/// <summary>A queued event. Its text is the query or the body of the request, depending on the sender.</summary>
sealed record LogSchema(Guid LogSchemaId, DateTime TimeStamp, string EventName, Lazy<string> Text)
{
    public LogSchema(Guid id, DateTime time, string eventName, string log) : this(id, time, eventName, new Lazy<string>(log)) { }

    public string Log => Text.Value;
}
