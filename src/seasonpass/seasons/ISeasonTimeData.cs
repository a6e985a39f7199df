namespace Zephra;

/// <summary>When the seasons of a block begin and end, in the player's local time. Within a block they are numbered from 1.</summary>
public interface ISeasonTimeData
{
    /// <summary>Returns when a season begins, or null if the block ends before.</summary>
    DateTime? GetStartTime(int localNumber);
    DateTime? GetEndTime(int localNumber);

    int GetTotalSeasonCount();

    /// <summary>Returns the number of seasons in this block that have begun by then.</summary>
    int GetSeasonLocalNumber(DateTime time);

    /// <summary>Whether one of the block's seasons is on at this time. Its first and last moment count.</summary>
    bool IsValidSeasonTime(DateTime time);
}
