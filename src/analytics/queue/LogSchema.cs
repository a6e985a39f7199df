namespace Zephra;

/// <summary>An event on its way to the house's log service. The text is that of its address, but for the name and the time.</summary>
sealed record LogSchema(Guid LogSchemaId, DateTime TimeStamp, string EventName, string Log);
