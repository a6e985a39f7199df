namespace QarthModule.ChampionsLeague;

public static class LeagueUserExtensions
{
    extension(ChampionsLeagueTableInfo.LeagueUser[] users)
    {
        /// <summary>Returns a player's index in the list, or -1 if the player isn't in it.</summary>
        public int GetUserIndex(string? userId) => Array.FindIndex(users, user => user.UserId == userId);

        public ChampionsLeagueTableInfo.LeagueUser? GetUser(string? userId) => Array.Find(users, user => user.UserId == userId);
    }
}

/// <summary>A table of the league: the players who compete with each other for a season, by their ids.</summary>
public sealed record ChampionsLeagueTableInfo(string seasonId, string tableId, long startTimestamp, long endTimestamp,
    Dictionary<string, ChampionsLeagueTableInfo.LeagueUser> users)
{
    static readonly Kept<ChampionsLeagueTableInfo?> current = new("ChampionsLeagueTableData_");

    public sealed record LeagueUser(int JoinIndex, string UserId, int TrophyCount, long UpdateTime, bool IsRewarded);

    /// <summary>Returns the saved table, or null if there's none, or if it can't be read.</summary>
    public static ChampionsLeagueTableInfo? Load() =>
        current[ChampionsLeagueManager.RootRefPath].Value is { users: not null } table ? table : null;

    public void Save() => current[ChampionsLeagueManager.RootRefPath].Value = this;

    public static void ClearTableData() => current[ChampionsLeagueManager.RootRefPath].Value = null;

    public DateTime StartTime => DateTimeOffset.FromUnixTimeMilliseconds(startTimestamp).LocalDateTime;

    /// <summary>Returns the players in the order of their places: most trophies first, and among equals the one who was faster.</summary>
    public LeagueUser[] GetUsers() =>
        [.. users.Values.OrderByDescending(user => user.TrophyCount).ThenBy(user => user.UpdateTime).ThenBy(user => user.JoinIndex)];
}
