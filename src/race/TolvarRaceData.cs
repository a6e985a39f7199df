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

    /// <summary>
    /// The levels that the player needs at least for his place's prize; 0 where he has them, or where that place has none.
    /// </summary>
    public int LevelsForPrize => LeaderboardData.Mine is { } me && RankingDocument is { } season && season.GetReward(me.Rank).Count > 0
        && season.GetMinimumScore(LeaderboardData.Tier) is var least && me.Score < least ? least : 0;

    /// <summary>What the player's place wins, if it stays his, with the levels that he has now.</summary>
    public IReadOnlyDictionary<string, int> ReceivableReward =>
        LeaderboardData.Mine is { } me && LevelsForPrize == 0 && RankingDocument != null
            ? RankingDocument.GetReward(me.Rank) : LeaderboardData.None.Reward;
}
