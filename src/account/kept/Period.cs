namespace Zephra;

/// <summary>What a kept value can belong to, by numbers that grow with time.</summary>
public static class Period
{
    /// <summary>The player's day, such as 20261224.</summary>
    public static int Day() => NumberOf(ServerTimeManager.Today);

    /// <summary>A weekend and the days before it, by its Sunday.</summary>
    public static int Week() => NumberOf(ServerTimeManager.NextMonday.AddDays(-1));

    public static int NumberOf(DateTime day) => day.Year * 10_000 + day.Month * 100 + day.Day;
    public static DateTime DateOf(int number) => new(number / 10_000, number / 100 % 100, number % 100);
}
