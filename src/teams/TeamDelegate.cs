using QarthModule.TeamRef;

namespace Zephra;

/// <summary>This game has its own teams, so the registry's teams don't need the player's data.</summary>
public sealed class TeamDelegate : ITeamDelegate
{
    public bool NeedTutorial() => false;
    public bool IsAbleToRequestHeart() => false;
    public void FinishTutorial() { }
}
