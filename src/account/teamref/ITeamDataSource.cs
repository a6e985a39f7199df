namespace QarthModule.TeamRef;

/// <summary>What the registry's teams need from the game. Without a badge type, their news have no badges.</summary>
public interface ITeamDataSource
{
    /// <summary>The name of players who haven't chosen one yet.</summary>
    string DefaultUserName { get; }

    TimerType GetTeamRequestHeartCooltimeTimerType();
    BadgeType? GetRequestHeartBadgeType();
    BadgeType? GetJoinRequestBadgeType();
    BadgeType? GetSendHeartBadgeType();
}
