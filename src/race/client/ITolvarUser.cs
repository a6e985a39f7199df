namespace Zephra;

/// <summary>
/// A kind of race. The service may have several side by side: each has seasons, a record of the player and a standing of its own. Their ids
/// begin with the race's key.
/// </summary>
public interface ITolvarUser
{
    string Key { get; }

    /// <summary>What one cleared level counts.</summary>
    int SubmitScoreDelta { get; }

    /// <summary>So far the player may be ahead of what the service knows; until it answers again, more doesn't count.</summary>
    int AllowedLocalServerScoreDiffWithBackup { get; }

    /// <summary>What the others call him.</summary>
    string Name { get; }

    int GetTier(RankingDocument season);

    bool IsTarget(RankingDocument season);

    /// <summary>The season in which the player takes part.</summary>
    RankingDocument? SelectRanking(IEnumerable<RankingDocument> seasons) => seasons.FirstOrDefault(IsTarget);

    TolvarRaceItemData CreateTolvarItemData(string name, TolvarHelper.Racer racer, int rank);

    /// <summary>Where this computer keeps what it knows of the player's race.</summary>
    string SaveKey => $"TolvarMyDataStorage_{Key}";

    /// <summary>The player is in another race now.</summary>
    void OnEnter() { }
}
