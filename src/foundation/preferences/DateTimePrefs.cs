namespace Zephra;

/// <summary>A date that is stored as a text in the preferences. A text that isn't a date counts as the default.</summary>
public class DateTimePrefs(TypedPrefs<string> text, DateTime defaultValue)
{
    public DateTimePrefs(string key, DateTime defaultValue) : this(new StringPrefs(key), defaultValue) { }

    public DateTime Get() => DateTime.TryParse(text.Get(""), out var date) ? date : defaultValue;
    public void Set(DateTime date) => text.Set($"{date}");
    public void SetNow() => Set(Clock.Now);
}
