namespace Zephra;

/// <summary>When a season begins and ends, in the player's local time. Both moments belong to it.</summary>
public sealed record SeasonTimeInfo(DateTime StartTime, DateTime EndTime)
{
    public bool IsOngoing(DateTime now) => StartTime <= now && now <= EndTime;

    /// <summary>Returns the time until the end; before the start, the length of the season.</summary>
    public TimeSpan GetTimeRemaining(DateTime now) => now > EndTime ? TimeSpan.Zero : EndTime - (now < StartTime ? StartTime : now);
}
