namespace Zephra;

/// <summary>
/// A kind of race. The service may have several kinds at once, each with its own seasons, standings and record of the player. The ids of a
/// kind's seasons begin with its key.
/// </summary>
public interface ITolvarUser
{
    string Key { get; }

    /// <summary>The points for one cleared level.</summary>
    int SubmitScoreDelta { get; }

    /// <summary>
    /// The largest difference between the player's score on this computer and the last one that the service has confirmed. At this
    /// difference, further levels don't count until the service answers again.
    /// </summary>
    int AllowedLocalServerScoreDiffWithBackup { get; }

    /// <summary>The name that other players see.</summary>
    string Name { get; }

    int GetTier(RankingDocument season);

    bool IsTarget(RankingDocument season);

    /// <summary>Returns the season in which the player takes part.</summary>
    RankingDocument? SelectRanking(IEnumerable<RankingDocument> seasons) => seasons.FirstOrDefault(IsTarget);

    TolvarRaceItemData CreateTolvarItemData(string name, TolvarHelper.Racer racer, int rank);

    /// <summary>The key under which this computer stores its record of the player's race.</summary>
    string SaveKey => $"TolvarMyDataStorage_{Key}";

    /// <summary>Called when the player has joined another race.</summary>
    void OnEnter() { }
}
