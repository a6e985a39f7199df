using QarthModule.TeamRef;

namespace Zephra;

/// <summary>
/// Tells the teams in the studio's registry of players that the player can't do anything there, as this game has teams of its own.
/// </summary>
public sealed class TeamDelegate : ITeamDelegate
{
    public bool NeedTutorial() => false;
    public bool IsAbleToRequestHeart() => false;
    public void FinishTutorial() { }
}
