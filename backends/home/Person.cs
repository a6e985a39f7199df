namespace Zephra.Backends;

/// Somebody who plays, too: at his own hours, as much as he likes. Level and stars are those of the day he's met.
public sealed record Person(string Id, string Name, string Country, int Level, int Stars, int Minutes, int[] Hours, double UtcOffset, string Temper)
{
    /// Whoever loses interest still looks in.
    const double LeastInterest = 0.1;

    const double DaysToHalfInterest = 10;

    /// How much of a usual day's minutes he plays, by his temper.
    double Share(DateOnly day, int daysSince)
    {
        double luck = new Random(HashCode(day.DayNumber)).NextDouble();
        return Temper switch
        {
            "streaky" => luck < 0.45 ? 0.1 : 1.8,
            "weekend" => day.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday ? 2.4 : 0.4,
            "fading" => Math.Max(LeastInterest, Math.Pow(0.5, daysSince / DaysToHalfInterest)),
            _ => 0.8 + 0.4 * luck,
        };
    }

    int HashCode(int day) => Id.Aggregate(day * 397, static (hash, letter) => hash * 31 + letter) & int.MaxValue;

    /// Minutes that he has played between two moments. The same whenever it's asked, and never less for a later end.
    public double MinutesPlayed(DateTime from, DateTime to)
    {
        if (to <= from) return 0;
        DateTime begin = from.AddHours(UtcOffset), end = to.AddHours(UtcOffset);
        double played = 0;
        var first = DateOnly.FromDateTime(begin);
        for (var day = first; day <= DateOnly.FromDateTime(end); day = day.AddDays(1))
        {
            double perHour = Minutes * Share(day, day.DayNumber - first.DayNumber) / Hours.Length;
            foreach (int hour in Hours)
            {
                var start = day.ToDateTime(new(hour, 0));
                var (earliest, latest) = (start > begin ? start : begin, start.AddHours(1) < end ? start.AddHours(1) : end);
                if (latest > earliest) played += perHour * (latest - earliest).TotalHours;
            }
        }
        return played;
    }
}
