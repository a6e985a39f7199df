using System.Globalization;

namespace Zephra;

/// <summary>Writes dates as texts, and reads them back. The texts sort like the dates.</summary>
public static class DateTimeExtension
{
    const string Form = "yyyy-MM-dd HH:mm:ss";

    public static string ToExactString(this DateTime date) => date.ToString(Form);
    public static DateTime ToExactDateTime(this string text) => DateTime.ParseExact(text, Form, CultureInfo.InvariantCulture);

    public static DateTime ToExactDateTimeOrDefault(this string text) =>
        DateTime.TryParseExact(text, Form, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? date : default;

    // Converts milliseconds since 1970, which services send.
    public static DateTime ToDateTime(this long timestamp) => DateTime.UnixEpoch.AddMilliseconds(timestamp);

    public static long ToTimestamp(this DateTime time) => (time - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;
}
