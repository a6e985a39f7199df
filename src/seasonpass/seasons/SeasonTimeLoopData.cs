namespace Zephra;

/// <summary>Seasons that follow each other until a given day, or for ever. There may be a pause after each.</summary>
public sealed class SeasonTimeLoopData(DateTime start, int days, DateTime? end = null, int pauseDays = 0) : ISeasonTimeData
{
    /// <summary>The number of seasons in a series that never ends.</summary>
    public const int Endless = 1_000_000;

    readonly TimeSpan length = TimeSpan.FromDays(days);
    readonly DateTime end = end ?? DateTime.MaxValue;

    public int GetTotalSeasonCount() => end == DateTime.MaxValue ? Endless : GetSeasonLocalNumber(end);

    /// <summary>The time from the start of a season to the start of the next.</summary>
    TimeSpan Interval => days >= 1 ? TimeSpan.FromDays(days + pauseDays)
        : throw new ArgumentException("GetSeasonLocalNumber: oneSeasonDuration is too low, must be greater than 1 day");

    /// <summary>
    /// Returns the number of seasons that have begun. A moment that is the end of one season and the start of the next belongs to the
    /// earlier one.
    /// </summary>
    public int GetSeasonLocalNumber(DateTime time)
    {
        var interval = Interval;
        if (time > end) time = end;
        return time <= start ? 0 : (int)((time - start - TimeSpan.FromTicks(1)) / interval) + 1;
    }

    public bool IsValidSeasonTime(DateTime time) => start <= time && time <= end && (time - start).Ticks % Interval.Ticks <= length.Ticks;

    public DateTime? GetStartTime(int localNumber)
    {
        var interval = Interval;
        return localNumber - 1 >= (end - start) / interval ? null : start + (localNumber - 1) * interval;
    }

    public DateTime? GetEndTime(int localNumber) =>
        GetStartTime(localNumber) is not { } begin ? null : end - begin < length ? end : begin + length;
}
