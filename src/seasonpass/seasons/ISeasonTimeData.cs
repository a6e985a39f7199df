namespace Zephra;

/// <summary>
/// The start and end times of a group of seasons, in the player's local time. In each group the seasons are numbered from 1.
/// </summary>
public interface ISeasonTimeData
{
    /// <summary>Returns when a season begins, or null if the group has fewer seasons.</summary>
    DateTime? GetStartTime(int localNumber);
    DateTime? GetEndTime(int localNumber);

    int GetTotalSeasonCount();

    /// <summary>Returns how many of the group's seasons have begun by the given time.</summary>
    int GetSeasonLocalNumber(DateTime time);

    /// <summary>Whether one of the group's seasons is on at the given time. The season's first and last moment count.</summary>
    bool IsValidSeasonTime(DateTime time);
}
