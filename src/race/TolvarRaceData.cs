namespace Zephra;

/// What the player knows of the race: its season, where it's known, and how his own stands.
public sealed record TolvarRaceData(RankingDocument? RankingDocument, LeaderboardData LeaderboardData)
{
    public bool IsJoinAble => RankingDocument?.isJoinable == true;

    public LeaderBoardState State => LeaderboardData.State;

    /// Something won waits to be fetched.
    public bool HasReward => State == LeaderBoardState.Finished && LeaderboardData.Reward.Count > 0;

    /// So many levels lead across the line.
    public int Goal => RankingDocument?.GetMaxScore() ?? 0;
}
