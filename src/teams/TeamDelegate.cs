using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Tells the registry's teams nothing about the player, as this game has teams of its own.</summary>
public sealed class TeamDelegate : ITeamDelegate
{
    public bool NeedTutorial() => false;
    public bool IsAbleToRequestHeart() => false;
    public void FinishTutorial() { }
}
