using QarthModule.TeamRef;

namespace Zephra;

/// <summary>
/// Settings for the teams in the studio's registry of players. This game has teams of its own, so messages from the registry's teams have
/// no badges.
/// </summary>
public sealed class TeamDataSource : ITeamDataSource
{
    public string DefaultUserName => $"Player{Random.Shared.Next(1000, 10_000)}";

    public TimerType GetTeamRequestHeartCooltimeTimerType() => TimerType.TeamRequestHeartCooltime;
    public BadgeType? GetRequestHeartBadgeType() => null;
    public BadgeType? GetJoinRequestBadgeType() => null;
    public BadgeType? GetSendHeartBadgeType() => null;
}
