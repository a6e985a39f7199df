using System.Globalization;

namespace Zephra;

/// <summary>On Saturdays and Sundays, once a weekend.</summary>
public static class WeekendSaleManager
{
    const string WeekKey = "WEEKENDSALE_BUY_WEEK_KEY";

    static readonly DateTimePrefs shown = new("SHOW_WEEKEND_SALE_POPUP_DATE");

    static DateTime Today => ServerTimeManager.Today;

    static string Week =>
        $"{Today.Year}/{CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(Today, CalendarWeekRule.FirstDay, DayOfWeek.Monday)}";

    public static bool CanShow() => Today.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday && Preferences.GetText(WeekKey) != Week;

    /// <summary>By itself once a day.</summary>
    public static bool CanShowPopup() => CanShow() && shown.Get() != Today;

    public static void SetShownPopup() => shown.Set(Today);

    public static void SetBuy() => PrefsHelper.SetText(WeekKey, Week);

    public static TimeSpan GetRemainTime() => ServerTimeManager.NextMonday - ServerTimeManager.Now;
}
