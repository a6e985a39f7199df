namespace Zephra;

/// One season after the other, without a pause, until a day or for good.
public sealed class SeasonTimeLoopData(DateTime start, int days, DateTime? end = null) : ISeasonTimeData
{
    /// Of a block that never ends.
    public const int Endless = 1_000_000;

    readonly TimeSpan length = TimeSpan.FromDays(days);
    readonly DateTime end = end ?? DateTime.MaxValue;

    public int TotalSeasonCount => end == DateTime.MaxValue ? Endless : GetSeasonLocalNumber(end);

    /// The very moment at which two seasons meet still belongs to the first.
    public int GetSeasonLocalNumber(DateTime time)
    {
        if (time > end) time = end;
        return time <= start ? 0 : (int)((time - start - TimeSpan.FromTicks(1)) / length) + 1;
    }

    public bool IsValidSeasonTime(DateTime time) => start <= time && time <= end;

    public (DateTime Start, DateTime End) GetTime(int localNumber) =>
        (start + (localNumber - 1) * length, start + localNumber * length is var usual && usual < end ? usual : end);
}
