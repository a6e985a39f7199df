using QarthModule.TeamRef;

namespace Zephra;

/// <summary>
/// Tells the player registry (`src/account/teamref`) that the player can't do anything in its teams, as this game has teams of its own.
/// </summary>
public sealed class TeamDelegate : ITeamDelegate
{
    public bool NeedTutorial() => false;
    public bool IsAbleToRequestHeart() => false;
    public void FinishTutorial() { }
}
