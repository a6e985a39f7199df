namespace Zephra;

/// <summary>Whether the player has seen the teams' tutorial, has ever joined a team, and has changed their name.</summary>
public sealed class UserTeamData : BaseUserData
{
    [Compared, Mark] public bool hasShownTutorial, hasEverJoinTeam, hasEverChangedName;
}
