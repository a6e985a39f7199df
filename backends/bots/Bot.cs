namespace Zephra.Backends;

/// <summary>
/// A simulated player, which plays at its own hours in its own time zone. The minutes are those of a usual day. Level and stars are those
/// that it starts with.
/// </summary>
public sealed record Bot(string Id, string Name, string Country, int Level, int Stars, int Minutes, int[] Hours,
    double UtcOffset, string Temper)
{
    /// <summary>The share of its daily minutes that a bot with fading interest still plays in the end.</summary>
    const double MinInterest = 0.1;

    const double DaysToHalfInterest = 10;

    /// <summary>
    /// The longest time for which a bot's minutes are counted day by day. Without a limit, this would take too long if the computer's clock
    /// is years ahead.
    /// </summary>
    static readonly TimeSpan longestCareer = TimeSpan.FromDays(3650);

    /// <summary>Returns the share of its usual minutes that the bot plays on a day, depending on its temper.</summary>
    double Share(DateTime day, int daysSince) => Temper switch
    {
        "streaky" => Luck(day) < 0.45 ? 0.1 : 1.8,
        "weekend" => day.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday ? 2.4 : 0.4,
        "fading" => Math.Max(MinInterest, Math.Pow(0.5, daysSince / DaysToHalfInterest)),
        _ => 0.8 + 0.4 * Luck(day),
    };

    /// <summary>
    /// Returns a random number from 0 to 1, always the same one for a bot and a day. A seeded Random would be too slow: there are years of
    /// days for hundreds of bots.
    /// </summary>
    double Luck(DateTime day)
    {
        uint mixed = (uint)(day.Ticks / TimeSpan.TicksPerDay);
        foreach (char letter in Id) mixed = (mixed ^ letter) * 0x9E3779B1;
        mixed = (mixed ^ mixed >> 15) * 0x85EBCA6B;
        return (mixed ^ mixed >> 13) / (double)uint.MaxValue;
    }

    /// <summary>
    /// Returns the minutes that the bot plays between two moments. For the same moments, the result is always the same. A later end never
    /// gives fewer minutes.
    /// </summary>
    public double MinutesPlayed(DateTime from, DateTime to)
    {
        if (to <= from) return 0;
        DateTime begin = from.AddHours(UtcOffset), end = begin + (to - from < longestCareer ? to - from : longestCareer);
        double played = 0;
        int days = 0;
        for (var day = begin.Date; day <= end; day = day.AddDays(1))
        {
            bool isWhole = day >= begin && day.AddDays(1) <= end;
            played += Minutes * Share(day, days++) * (isWhole ? 1 : Hours.Sum(hour => PartOfHour(day.AddHours(hour))) / Hours.Length);
        }
        return played;

        double PartOfHour(DateTime hour)
        {
            var (earliest, latest) = (hour > begin ? hour : begin, hour.AddHours(1) < end ? hour.AddHours(1) : end);
            return latest > earliest ? (latest - earliest).TotalHours : 0;
        }
    }
}
