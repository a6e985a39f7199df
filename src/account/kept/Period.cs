namespace Zephra;

/// <summary>What a kept value can belong to, by numbers that grow with time.</summary>
public static class Period
{
    /// <summary>Where a day begins first, ahead of Greenwich.</summary>
    static readonly TimeSpan earliestZone = TimeSpan.FromHours(14);

    /// <summary>The player's day, such as 20261224.</summary>
    public static int Day() => NumberOf(ServerTimeManager.Today);

    /// <summary>A weekend and the days before it, by its Sunday.</summary>
    public static int Week() => NumberOf(ServerTimeManager.NextMonday.AddDays(-1));

    /// <summary>
    /// The latest day that has begun anywhere on earth. A player who crosses the date line eastwards has been in it, and comes back to the
    /// day before.
    /// </summary>
    public static int LatestDay() => NumberOf(ServerTimeManager.UtcNow + earliestZone);

    public static int NumberOf(DateTime day) => day.Year * 10_000 + day.Month * 100 + day.Day;
    public static DateTime DateOf(int number) => new(number / 10_000, number / 100 % 100, number % 100);
}
