namespace QarthModule.TeamRef;

/// <summary>What the registry's teams have to know about the player.</summary>
public interface ITeamDelegate
{
    /// <summary>Whether the player still has to be told what teams are: until then no badge leads there.</summary>
    bool NeedTutorial();

    bool IsAbleToRequestHeart();
}
