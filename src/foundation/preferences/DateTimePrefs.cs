using System.Globalization;

namespace Zephra;

/// <summary>
/// One moment in the player's preferences, to the second, saved with every write. It knows how far ahead its rule can lead:
/// <code>static readonly DateTimePrefs nextTime = new("RESCUEBUNDLE_TIME", ahead: waitAfterBuy);</code>
/// What lies further ahead was written while the computer's clock was wrong, and counts as none.
/// </summary>
public sealed class DateTimePrefs(string key, DateTime defaultValue = default, TimeSpan ahead = default)
{
    /// <summary>How far the clocks of two places can be apart: players travel.</summary>
    static readonly TimeSpan journey = TimeSpan.FromHours(26);

    /// <summary>For what is stored in another form. Until the services have told the time, it may be the clock that is wrong.</summary>
    public static bool IsCredible(DateTime date, TimeSpan ahead = default) =>
        !ServerTime.Instance.IsValidServerTime || date - ServerTimeManager.Now <= ahead + journey;

    public DateTime Get() =>
        DateTime.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var date) && IsCredible(date, ahead)
        ? date : defaultValue;

    public void Set(DateTime date) => PrefsHelper.SetText(key, date.ToString(CultureInfo.InvariantCulture));
    public void SetNow() => Set(ServerTimeManager.Now);
}
