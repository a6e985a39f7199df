namespace Zephra;

/// What the player knows of the race: its season, where it's known, and how his own stands.
public sealed record TolvarRaceData(RankingDocument? RankingDocument, LeaderboardData LeaderboardData)
{
    public bool IsJoinAble => RankingDocument?.isJoinable == true;

    public LeaderBoardState State => LeaderboardData.State;

    /// Something won waits to be fetched.
    public bool HasReward => State == LeaderBoardState.Finished && LeaderboardData.Reward.Count > 0;

    /// How many cleared levels lead across the line.
    public int Goal => RankingDocument?.GetMaxScore() ?? RankingDocument.UsualGoal;

    /// The levels that the player needs at least for his place's prize; 0 where he has them, or where that place has none.
    public int LevelsForPrize => LeaderboardData.Mine is { } me && RankingDocument is { } season && season.GetReward(me.Rank).Count > 0
        && season.GetMinimumScore(season.GetTier(TolvarRaceHelper.GetHighestClearedLevel())) is var least && me.Score < least ? least : 0;

    /// What the player's place wins, if it stays his, with the levels that he has now.
    public IReadOnlyDictionary<string, int> ReceivableReward =>
        LeaderboardData.Mine is { } me && LevelsForPrize == 0 && RankingDocument != null
            ? RankingDocument.GetReward(me.Rank) : LeaderboardData.None.Reward;
}
