namespace Zephra;

/// <summary>When a season begins and ends, in the player's own time. Both ends belong to it.</summary>
public sealed record SeasonTimeInfo(DateTime StartTime, DateTime EndTime)
{
    public bool IsOngoing(DateTime now) => StartTime <= now && now <= EndTime;

    /// <summary>Until the end; before the start it's the whole season.</summary>
    public TimeSpan GetTimeRemaining(DateTime now) =>
        now > EndTime ? TimeSpan.Zero : EndTime - (now < StartTime ? StartTime : now);
}
