namespace Zephra.Backends;

/// Somebody in a team, or waiting for one, under the names in which games read it.
sealed record MemberRecord(string userID, string name, int score1, int score2)
{
    public string teamId { get; init; } = "";
    public string rank { get; init; } = "";
    public string[] waitingTeams { get; init; } = [];
    public IReadOnlyDictionary<string, string> metaData { get; init; } = new Dictionary<string, string>();

    /// In order: a higher rank may do more.
    public TeamRank Authority => rank switch
    {
        "Leader" => TeamRank.Leader,
        "Co-Leader" => TeamRank.CoLeader,
        "Member" => TeamRank.Member,
        _ => TeamRank.None,
    };
}
