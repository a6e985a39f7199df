namespace Zephra;

/// <summary>What the player has been told about teams, and whether he has changed his name.</summary>
public sealed class UserTeamData : BaseUserData
{
    [Compared, Mark] public bool hasShownTutorial, hasEverJoinTeam, hasEverChangedName;
}
