namespace Zephra;

/// When the seasons of a block begin and end, in the player's own time. They are counted from 1.
public interface ISeasonTimeData
{
    int TotalSeasonCount { get; }

    /// How many of the block's seasons have begun.
    int GetSeasonLocalNumber(DateTime time);

    /// Whether one of the block's seasons is on. Both ends belong to it.
    bool IsValidSeasonTime(DateTime time);

    /// Null where the calendar ends before.
    (DateTime Start, DateTime End)? GetTime(int localNumber);
}
