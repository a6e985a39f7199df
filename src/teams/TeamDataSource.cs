using QarthModule.TeamRef;

namespace Zephra;

/// <summary>
/// Settings for the teams of the player registry (`src/account/teamref`). This game has teams of its own and doesn't use those, so their
/// messages add no red dots.
/// </summary>
public sealed class TeamDataSource : ITeamDataSource
{
    public string DefaultUserName => $"Player{Random.Shared.Next(1000, 10_000)}";

    public TimerType GetTeamRequestHeartCooltimeTimerType() => TimerType.TeamRequestHeartCooltime;
    public BadgeType? GetRequestHeartBadgeType() => null;
    public BadgeType? GetJoinRequestBadgeType() => null;
    public BadgeType? GetSendHeartBadgeType() => null;
}
