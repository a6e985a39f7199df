namespace Zephra;

/// <summary>What the player knows of the race: its season, where it's known, and how his own stands.</summary>
public sealed record TolvarRaceData(RankingDocument? RankingDocument, LeaderboardData LeaderboardData)
{
    /// <summary>As the service has told, and until the time that it has told with it.</summary>
    public bool IsJoinAble =>
        RankingDocument is { isJoinable: true } season && ClientTime.GetClientTime() < season.lastTimeToJoin;

    public LeaderBoardState State => LeaderboardData.State;

    /// <summary>Something won waits to be fetched.</summary>
    public bool HasReward => State == LeaderBoardState.Finished && LeaderboardData.Reward.Count > 0;

    /// <summary>How many cleared levels lead across the line.</summary>
    public int Goal => RankingDocument?.GetMaxScore() ?? RankingDocument.UsualGoal;

    /// <summary>What the player's place wins, if it stays his, with the levels that he has now.</summary>
    public IReadOnlyDictionary<string, int> ReceivableReward =>
        LeaderboardData.Mine is { } me && me.Score >= RankingDocument?.GetMinimumScore(LeaderboardData.Tier)
            ? RankingDocument.GetReward(me.Rank) : LeaderboardData.None.Reward;
}
