/*
 * Gives ClosedTab the title and the locked message for teams.
 */
namespace Zephra;

public sealed class TabMainPageTeam() : ClosedTab("TEAM", "Teams aren't open yet.")
{
    public override TabType TabType => CustomTabType.Team;
}
