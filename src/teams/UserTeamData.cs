namespace Zephra;

/// <summary>What the player has been told about teams, and whether he has had his change of name.</summary>
public sealed class UserTeamData : BaseUserData
{
    [Compared, Mark] public bool hasShownTutorial, hasEverJoinTeam, hasEverChangedName;
}
