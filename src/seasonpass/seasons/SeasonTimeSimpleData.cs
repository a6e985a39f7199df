namespace Zephra;

/// <summary>A single season.</summary>
public sealed class SeasonTimeSimpleData(DateTime start, int days) : ISeasonTimeData
{
    readonly DateTime end = start.AddDays(days);

    public int TotalSeasonCount => 1;
    public int GetSeasonLocalNumber(DateTime time) => start <= time ? 1 : 0;
    public bool IsValidSeasonTime(DateTime time) => start <= time && time <= end;
    public (DateTime Start, DateTime End)? GetTime(int localNumber) => (start, end);
}
