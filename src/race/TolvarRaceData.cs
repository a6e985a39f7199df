namespace Zephra;

/// <summary>The state of the race for the player: its season, if that is known, and the standings of their own race.</summary>
public sealed record TolvarRaceData(RankingDocument? RankingDocument, LeaderboardData LeaderboardData)
{
    /// <summary>Whether players can still join a race of this season.</summary>
    public bool IsJoinAble => RankingDocument is { isJoinable: true } season && ClientTime.GetClientTime() < season.lastTimeToJoin;

    public LeaderBoardState State => LeaderboardData.State;

    /// <summary>Whether a reward is waiting for the player.</summary>
    public bool HasReward => State == LeaderBoardState.Finished && LeaderboardData.Reward.Count > 0;

    /// <summary>The number of cleared levels that finishes the race.</summary>
    public int Goal => RankingDocument?.GetMaxScore() ?? RankingDocument.UsualGoal;

    /// <summary>The reward that the player gets if they keep their place and clear no further levels.</summary>
    public IReadOnlyDictionary<string, int> ReceivableReward =>
        LeaderboardData.Mine is { } me && me.Score >= RankingDocument?.GetMinimumScore(LeaderboardData.Tier)
            ? RankingDocument.GetReward(me.Rank) : LeaderboardData.None.Reward;
}
