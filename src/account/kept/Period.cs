namespace Zephra;

/// <summary>The periods to which a <see cref="Kept{T}"/> can belong, as numbers that grow with time.</summary>
public static class Period
{
    /// <summary>The time zone in which each day begins first.</summary>
    static readonly TimeSpan earliestZone = TimeSpan.FromHours(14);

    /// <summary>Returns the current day as a number, such as 20261224.</summary>
    public static int Day() => NumberOf(ServerTimeManager.Today);

    /// <summary>Returns the current week, as the number of its last day, a Sunday.</summary>
    public static int Week() => NumberOf(ServerTimeManager.NextMonday.AddDays(-1));

    /// <summary>
    /// Returns the latest day that has begun anywhere on earth. A saved day can be later than today: a player who flies east across the
    /// date line goes back by one day.
    /// </summary>
    public static int LatestDay() => NumberOf(ServerTimeManager.UtcNow + earliestZone);

    public static int NumberOf(DateTime day) => day.Year * 10_000 + day.Month * 100 + day.Day;
    public static DateTime DateOf(int number) => new(number / 10_000, number / 100 % 100, number % 100);
}
