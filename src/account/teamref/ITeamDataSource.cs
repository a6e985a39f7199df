namespace QarthModule.TeamRef;

/// <summary>What a game brings along for the registry's teams. Without a type there are no such badges.</summary>
public interface ITeamDataSource
{
    /// <summary>For a player who has no name yet.</summary>
    string DefaultUserName { get; }

    TimerType GetTeamRequestHeartCooltimeTimerType();
    BadgeType? GetRequestHeartBadgeType();
    BadgeType? GetJoinRequestBadgeType();
    BadgeType? GetSendHeartBadgeType();
}
