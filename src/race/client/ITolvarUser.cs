namespace Zephra;

/// <summary>
/// A kind of race. The service may have several side by side, each with its own seasons, standings and record of the player. Their ids
/// begin with the kind's key.
/// </summary>
public interface ITolvarUser
{
    string Key { get; }

    /// <summary>The points for one cleared level.</summary>
    int SubmitScoreDelta { get; }

    /// <summary>
    /// How far the player's score may be ahead of what the service knows. Until the service answers again, further levels don't count.
    /// </summary>
    int AllowedLocalServerScoreDiffWithBackup { get; }

    /// <summary>The name that other players see.</summary>
    string Name { get; }

    int GetTier(RankingDocument season);

    bool IsTarget(RankingDocument season);

    /// <summary>The season in which the player takes part.</summary>
    RankingDocument? SelectRanking(IEnumerable<RankingDocument> seasons) => seasons.FirstOrDefault(IsTarget);

    TolvarRaceItemData CreateTolvarItemData(string name, TolvarHelper.Racer racer, int rank);

    /// <summary>The key under which this computer stores its record of the player's race.</summary>
    string SaveKey => $"TolvarMyDataStorage_{Key}";

    /// <summary>Called when the player has joined another race.</summary>
    void OnEnter() { }
}
