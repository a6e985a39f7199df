namespace Zephra;

/// <summary>What the player has been told about teams, and whether he has had his change of name.</summary>
public sealed class UserTeamData : BaseUserData
{
    [Compared] public bool hasShownTutorial, hasEverJoinTeam, hasEverChangedName;

    internal override void Join(BaseUserData other)
    {
        var there = (UserTeamData)other;
        hasShownTutorial |= there.hasShownTutorial;
        hasEverJoinTeam |= there.hasEverJoinTeam;
        hasEverChangedName |= there.hasEverChangedName;
    }
}
