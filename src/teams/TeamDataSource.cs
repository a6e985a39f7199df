using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Settings for the teams in the registry of players, which have no badges in this game.</summary>
public sealed class TeamDataSource : ITeamDataSource
{
    public string DefaultUserName => $"Player{Random.Shared.Next(1000, 10_000)}";

    public TimerType GetTeamRequestHeartCooltimeTimerType() => TimerType.TeamRequestHeartCooltime;
    public BadgeType? GetRequestHeartBadgeType() => null;
    public BadgeType? GetJoinRequestBadgeType() => null;
    public BadgeType? GetSendHeartBadgeType() => null;
}
