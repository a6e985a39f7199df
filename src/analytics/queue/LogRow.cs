namespace Zephra;

/// An event on its way to the house's log service. The text is that of its address, but for the name and the time.
sealed record LogRow(Guid Id, DateTime TimeStamp, string EventName, string Fields);
