namespace QarthModule.TeamRef;

/// <summary>What the registry's teams need from the game. Without a badge type, their news have no badges.</summary>
public interface ITeamDataSource
{
    /// <summary>For players who have no name yet.</summary>
    string DefaultUserName { get; }

    TimerType GetTeamRequestHeartCooltimeTimerType();
    BadgeType? GetRequestHeartBadgeType();
    BadgeType? GetJoinRequestBadgeType();
    BadgeType? GetSendHeartBadgeType();
}
