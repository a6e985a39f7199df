/*
 * Holds one season as two fixed moments, so the local number passed in makes no difference.
 */
namespace Zephra;

/// <summary>A series with a single season.</summary>
public sealed class SeasonTimeSimpleData(DateTime start, int days) : ISeasonTimeData
{
    readonly DateTime end = start.AddDays(days);

    public DateTime? GetStartTime(int localNumber) => start;
    public DateTime? GetEndTime(int localNumber) => end;
    public int GetTotalSeasonCount() => 1;
    /// <summary>
    /// Stays 1 after the end, so the sum over all series still counts this season.
    /// </summary>
    public int GetSeasonLocalNumber(DateTime time) => start <= time ? 1 : 0;
    public bool IsValidSeasonTime(DateTime time) => start <= time && time <= end;
}
