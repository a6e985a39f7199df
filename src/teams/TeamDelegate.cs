using QarthModule.TeamRef;

namespace Zephra;

/// <summary>This game has its teams elsewhere, so those of the registry want nothing of the player.</summary>
public sealed class TeamDelegate : ITeamDelegate
{
    public bool NeedTutorial() => false;
    public bool IsAbleToRequestHeart() => false;
    public void FinishTutorial() { }
}
