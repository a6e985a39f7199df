namespace Zephra.Backends;

/// <summary>A member of a team, or a player who waits for one. The properties have the names that games read.</summary>
sealed record MemberRecord(string userID, string name, int score1, int score2)
{
    public string teamId { get; init; } = "";
    public string rank { get; init; } = "";
    public string[] waitingTeams { get; init; } = [];
    public IReadOnlyDictionary<string, string> metaData { get; init; } = new Dictionary<string, string>();

    /// <summary>The rank as a value that can be compared: a member with a higher one may do more.</summary>
    public TeamRank Authority => rank switch
    {
        "Leader" => TeamRank.Leader,
        "Co-Leader" => TeamRank.CoLeader,
        "Member" => TeamRank.Member,
        _ => TeamRank.None,
    };
}
