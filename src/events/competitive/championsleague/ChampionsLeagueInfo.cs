namespace QarthModule.ChampionsLeague;

/// <summary>
/// A season of the league in which the golden cup is played. Times are milliseconds since 1970, and rewards are in the order of the places.
/// The game doesn't use `levels`, as the golden cup chooses its levels itself.
/// </summary>
public sealed record ChampionsLeagueInfo(string seasonId, long startTimestamp, long endTimestamp, int enterableLevel, int lastLevel,
    ChampionsLevel[] levels, ChampionsReward[] rewards, int[] difficultyDistribution)
{
    static readonly Kept<ChampionsLeagueInfo?> current = new("CL_Info_");

    /// <summary>Returns the saved season, or null if there's none, or if it can't be read.</summary>
    public static ChampionsLeagueInfo? Load() => current[ChampionsLeagueManager.RootRefPath].Value;

    /// <summary>Saves this season in place of the last one.</summary>
    public void Save() => current[ChampionsLeagueManager.RootRefPath].Value = this;

    public bool Contains(DateTime utcNow) => utcNow.ToTimestamp() >= startTimestamp && utcNow.ToTimestamp() <= endTimestamp;
}

public sealed record ChampionsLevel(int targetLevel, int modifiedMoveCount, int difficulty);

public sealed record ChampionsReward(string itemId, int count);
