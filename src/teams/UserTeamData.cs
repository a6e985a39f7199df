namespace Zephra;

/// <summary>What the player has been told about teams, and whether he has had his change of name.</summary>
public sealed class UserTeamData : BaseUserData
{
    internal const string Name = "teamdata";

    [Compared] public bool hasShownTutorial, hasEverJoinTeam, hasEverChangedName;

    /// <summary>What has happened in the other game has happened. True where this one didn't know of it.</summary>
    internal bool Join(UserTeamData other)
    {
        var before = (hasShownTutorial, hasEverJoinTeam, hasEverChangedName);
        hasShownTutorial |= other.hasShownTutorial;
        hasEverJoinTeam |= other.hasEverJoinTeam;
        hasEverChangedName |= other.hasEverChangedName;
        return before != (hasShownTutorial, hasEverJoinTeam, hasEverChangedName);
    }
}
