namespace Zephra;

/// <summary>
/// The start and end times of a series of seasons, in the player's local time. In each series the seasons are numbered from 1.
/// </summary>
public interface ISeasonTimeData
{
    /// <summary>Returns when a season begins, or null if the series has fewer seasons.</summary>
    DateTime? GetStartTime(int localNumber);
    DateTime? GetEndTime(int localNumber);

    int GetTotalSeasonCount();

    /// <summary>Returns how many seasons of the series have begun by the given time.</summary>
    int GetSeasonLocalNumber(DateTime time);

    /// <summary>Whether a season of the series is on at the given time. The season's first and last moment count.</summary>
    bool IsValidSeasonTime(DateTime time);
}
