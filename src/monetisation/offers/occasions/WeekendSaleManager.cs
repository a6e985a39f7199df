using System.Globalization;

namespace Zephra;

/// <summary>Decides when the weekend sale is on: on Saturdays and Sundays, until the player has bought it.</summary>
public static class WeekendSaleManager
{
    internal static readonly Kept<bool> isBought = new("WEEKENDSALE_BUY_WEEK_KEY") { Of = Week };
    static readonly Kept<DateTime> shown = new("SHOW_WEEKEND_SALE_POPUP_DATE");

    static DateTime Today => ServerTimeManager.Today;

    /// <summary>Returns the current year and week, such as 202653 for the last week of 2026.</summary>
    static int Week() => Today.Year * 100 + GetWeekOfYear();

    public static int GetWeekOfYear() =>
        CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(Today, CalendarWeekRule.FirstDay, DayOfWeek.Monday);

    public static bool CanShow() => Today.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday && !isBought.Value;

    /// <summary>Whether the popup opens by itself now: once on each day of the sale.</summary>
    public static bool CanShowPopup() => CanShow() && !HasShownPopupToday();

    public static bool HasShownPopupToday() => shown.Value == Today;

    public static void SetShownPopup() => shown.Value = Today;

    public static void SetBuy() => isBought.Value = true;

    public static TimeSpan GetRemainTime() => ServerTimeManager.NextMonday - ServerTimeManager.Now;
}
