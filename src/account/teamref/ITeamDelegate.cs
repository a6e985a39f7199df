namespace QarthModule.TeamRef;

/// <summary>What a game says of its player to the registry's teams.</summary>
public interface ITeamDelegate
{
    /// <summary>He hasn't been shown what teams are, so no badge leads there.</summary>
    bool NeedTutorial();

    bool IsAbleToRequestHeart();
}
