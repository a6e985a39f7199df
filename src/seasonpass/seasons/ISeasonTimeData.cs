namespace Zephra;

/// <summary>When the seasons of a block begin and end, in the player's own time. They are counted from 1.</summary>
public interface ISeasonTimeData
{
    /// <summary>Null where the calendar ends before.</summary>
    DateTime? GetStartTime(int localNumber);
    DateTime? GetEndTime(int localNumber);

    int GetTotalSeasonCount();

    /// <summary>How many of the block's seasons have begun.</summary>
    int GetSeasonLocalNumber(DateTime time);

    /// <summary>Whether one of the block's seasons is on. Both ends belong to it.</summary>
    bool IsValidSeasonTime(DateTime time);
}
