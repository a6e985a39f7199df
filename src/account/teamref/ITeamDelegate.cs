namespace QarthModule.TeamRef;

/// <summary>Tells the older service's teams (see <see cref="Team"/>) about the player.</summary>
public interface ITeamDelegate
{
    /// <summary>Whether the player still has to see the teams' tutorial. Until it has been seen, teams have no red dots.</summary>
    bool NeedTutorial();

    bool IsAbleToRequestHeart();
}
