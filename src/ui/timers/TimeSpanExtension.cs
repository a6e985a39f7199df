namespace Zephra;

public static class TimeSpanExtension
{
    /// <summary>The number of whole days for a day and more; otherwise hours, minutes and seconds.</summary>
    public static string ToPrettyString(this TimeSpan span) =>
        span.TotalDays > 1 ? $"{new Phrase("{0} days", (int)span.TotalDays)}"
            : $"{(int)span.TotalHours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";
}
