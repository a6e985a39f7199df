namespace QarthModule.TeamRef;

/// <summary>Tells the registry's teams about the player.</summary>
public interface ITeamDelegate
{
    /// <summary>Returns whether the player still has to see the teams' tutorial. Until he has seen it, teams have no badges.</summary>
    bool NeedTutorial();

    bool IsAbleToRequestHeart();
}
