using System.Globalization;

namespace Zephra;

/// <summary>A date as a text of the preferences. What isn't one counts as the default.</summary>
public class DateTimePrefs(TypedPrefs<string> text, DateTime defaultValue)
{
    public DateTimePrefs(string key, DateTime defaultValue) : this(new StringPrefs(key), defaultValue) { }

    public DateTime Get() => DateTime.TryParse(text.Get(""), CultureInfo.InvariantCulture, out var date) ? date : defaultValue;
    public void Set(DateTime date) => text.Set(date.ToString(CultureInfo.InvariantCulture));
    public void SetNow() => Set(Clock.Now);
}
