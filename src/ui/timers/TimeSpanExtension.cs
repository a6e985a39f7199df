namespace Zephra;

public static class TimeSpanExtension
{
    /// <summary>Returns the number of whole days if the time is longer than a day; otherwise the hours, minutes and seconds.</summary>
    public static string ToPrettyString(this TimeSpan span) =>
        span.TotalDays > 1 ? $"{new Phrase("{0} days", (int)span.TotalDays)}"
            : $"{(int)span.TotalHours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";
}
