namespace Zephra;

/// <summary>An event on its way to the house's log service. The text is that of its address, but for the name and the time.</summary>
sealed record LogSchema(Guid LogSchemaId, DateTime TimeStamp, string EventName, Lazy<string> Text)
{
    public LogSchema(Guid id, DateTime time, string eventName, string log) : this(id, time, eventName, new Lazy<string>(log)) { }

    public string Log => Text.Value;
}
