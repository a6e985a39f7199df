namespace Zephra;

/// <summary>The player's group in the star league. Opening it brings him into one; after the end it tells how he has done.</summary>
public sealed class StarLeaguePopup() : LeaguePopup(LeagueLook.Star)
{
    /// <summary>Seconds for the database to answer.</summary>
    const double Patience = 10;

    public static Task Open() => Open<StarLeaguePopup>();

    protected override bool IsFinished => StarLeagueManager.IsFinished;
    protected override bool IsClosed => !StarLeagueManager.CanShow;
    protected override TimeSpan RemainTime => StarLeagueManager.GetRankingRemainTime();
    protected override string Invitation => "Collect stars and get great rewards!";
    protected override string FinishText => "Finished";

    protected override async Task<bool> Load()
    {
        await FirebaseRanking.CheckRanking().InTime(Patience);
        return FirebaseRanking.AmIInTable;
    }

    protected override IReadOnlyList<LeaguePlace> GetPlaces() => [.. StarLeagueManager.GetSortRankingList().Select((row, i) =>
        new LeaguePlace(row.name, row.score, GetReward(i + 1, row.score), row.id == FirebaseRanking.RankingId))];

    /// <summary>A player who hasn't won a star gets none.</summary>
    public static bool CanGetReward(int rank, long score) => rank <= StarLeagueManager.rewardList.Count && score > 0;

    /// <summary>Null without a prize.</summary>
    public static (string Id, int Count)? GetReward(int rank, long score) =>
        CanGetReward(rank, score) ? StarLeagueManager.rewardList[rank - 1] : null;

    protected override void OnShown(int rank)
    {
        StarLeagueManager.SetLastRankingRank(rank);
        if (IsFinished) StarLeagueManager.IsResultPopupExposedThisSession = true;
        StarLeagueManager.SendStarLeagueStartLog();
    }

    protected override Task<Result?> Settle(int rank, LeaguePlace mine)
    {
        StarLeagueManager.SendStarLeagueEndLog(rank);
        StarLeagueManager.Settle(mine.Prize);
        return Task.FromResult<Result?>(mine.Prize is var (id, count)
            ? new("Congratulations!", TellPlace(rank), true, () => LeagueRewardPopup.Open(LeagueLook.Star, id, count))
            : new("Well done!", "Keep enjoying next league!", false, () => Task.CompletedTask));
    }
}
