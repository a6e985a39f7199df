namespace QarthModule.TeamRef;

/// <summary>
/// The values that the older service's teams (see <see cref="Team"/>) need from the game. If a badge type is null, messages of that kind
/// add no red dot.
/// </summary>
public interface ITeamDataSource
{
    /// <summary>The name of players who haven't chosen one.</summary>
    string DefaultUserName { get; }

    TimerType GetTeamRequestHeartCooltimeTimerType();
    BadgeType? GetRequestHeartBadgeType();
    BadgeType? GetJoinRequestBadgeType();
    BadgeType? GetSendHeartBadgeType();
}
