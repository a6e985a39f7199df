namespace Zephra.Backends;

/// <summary>
/// A simulated player, who plays at his own hours and as much as he likes. Level and stars are those with which he begins.
/// </summary>
public sealed record Bot(string Id, string Name, string Country, int Level, int Stars, int Minutes, int[] Hours,
    double UtcOffset, string Temper)
{
    /// <summary>The share of his minutes that somebody still plays who has lost interest.</summary>
    const double LeastInterest = 0.1;

    const double DaysToHalfInterest = 10;

    /// <summary>Nobody plays longer, whatever the computer's clock says.</summary>
    static readonly TimeSpan longestCareer = TimeSpan.FromDays(3650);

    /// <summary>How much of a usual day's minutes he plays, by his temper.</summary>
    double Share(DateTime day, int daysSince) => Temper switch
    {
        "streaky" => Luck(day) < 0.45 ? 0.1 : 1.8,
        "weekend" => day.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday ? 2.4 : 0.4,
        "fading" => Math.Max(LeastInterest, Math.Pow(0.5, daysSince / DaysToHalfInterest)),
        _ => 0.8 + 0.4 * Luck(day),
    };

    /// <summary>
    /// From 0 to 1, and the same whenever it's asked. A seeded Random takes too long to make for every day of everybody's years.
    /// </summary>
    double Luck(DateTime day)
    {
        uint mixed = (uint)(day.Ticks / TimeSpan.TicksPerDay);
        foreach (char letter in Id) mixed = (mixed ^ letter) * 0x9E3779B1;
        mixed = (mixed ^ mixed >> 15) * 0x85EBCA6B;
        return (mixed ^ mixed >> 13) / (double)uint.MaxValue;
    }

    /// <summary>Minutes that he has played between two moments. The same whenever it's asked, and never less for a later end.</summary>
    public double MinutesPlayed(DateTime from, DateTime to)
    {
        if (to <= from) return 0;
        DateTime begin = from.AddHours(UtcOffset), end = begin + (to - from < longestCareer ? to - from : longestCareer);
        double played = 0;
        for (var (day, days) = (begin.Date, 0); day <= end; (day, days) = (day.AddDays(1), days + 1))
        {
            bool isWhole = day >= begin && day.AddDays(1) <= end;
            played += Minutes * Share(day, days) * (isWhole ? 1 : Hours.Sum(hour => PartOfHour(day.AddHours(hour))) / Hours.Length);
        }
        return played;

        double PartOfHour(DateTime hour)
        {
            var (earliest, latest) = (hour > begin ? hour : begin, hour.AddHours(1) < end ? hour.AddHours(1) : end);
            return latest > earliest ? (latest - earliest).TotalHours : 0;
        }
    }
}
