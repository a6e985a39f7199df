namespace Zephra;

/// <summary>What the player knows of the race: its season, where it's known, and how his own stands.</summary>
public sealed record TolvarRaceData(RankingDocument? RankingDocument, LeaderboardData LeaderboardData)
{
    public bool IsJoinAble => RankingDocument?.isJoinable == true;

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
