using System.Globalization;

namespace Zephra;

/// One moment in the player's preferences, to the second, saved with every write.
public sealed class DateTimePrefs(string key, DateTime defaultValue = default)
{
    public DateTime Get() =>
        DateTime.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var date) ? date : defaultValue;

    public void Set(DateTime date) => PrefsHelper.SetText(key, date.ToString(CultureInfo.InvariantCulture));
    public void SetNow() => Set(Clock.Now);
}
