namespace Zephra;

/// <summary>
/// The player's group in the star league. A player without a group joins one by opening this popup. After the ranking's end, the popup
/// shows the player's result.
/// </summary>
public sealed class StarLeaguePopup() : LeaguePopup(LeagueLook.Star)
{
    /// <summary>For how long the game tries to load a final table.</summary>
    const double RetrySeconds = 10;

    public static Task Open() => Open<StarLeaguePopup>();

    protected override bool IsFinished => StarLeagueManager.IsFinished;
    protected override bool IsClosed => !StarLeagueManager.CanShow;
    protected override TimeSpan RemainTime => StarLeagueManager.GetRankingRemainTime();
    protected override string Invitation => "Collect stars and get great rewards!";
    protected override string FinishText => "Finished";

    /// <summary>Tries again to load the final table: if the computer has just woken, its network may need some seconds more.</summary>
    protected override async Task<bool> Load()
    {
        double end = Clock.SinceStart + RetrySeconds;
        await FirebaseRanking.CheckRanking().InTime(3 * Server.SlowAnswerSeconds); // joining a group takes three answers
        while (!FirebaseRanking.AmIInTable && IsFinished && Clock.SinceStart < end)
        {
            await After.RealSeconds(1, Leaving);
            await FirebaseRanking.CheckRanking().InTime(end - Clock.SinceStart);
        }
        return FirebaseRanking.AmIInTable;
    }

    protected override IReadOnlyList<LeaguePlace> GetPlaces() => [.. StarLeagueManager.GetSortRankingList().Select((row, i) =>
        new LeaguePlace(row.name, row.score, GetReward(i + 1, row.score), row.id == FirebaseRanking.RankingId))];

    /// <summary>Whether this place wins a reward. A player without a star gets none.</summary>
    public static bool CanGetReward(int rank, long score) => rank <= StarLeagueManager.rewardList.Count && score > 0;

    /// <summary>Returns the reward for a place, or null if there's none.</summary>
    public static (string Id, int Count)? GetReward(int rank, long score) =>
        CanGetReward(rank, score) ? StarLeagueManager.rewardList[rank - 1] : null;

    protected override void OnShown(int rank)
    {
        StarLeagueManager.SetLastRankingRank(rank);
        if (IsFinished) StarLeagueManager.IsResultPopupExposedThisSession = true;
        StarLeagueManager.SendStarLeagueStartLog();
    }

    protected override Task<Result?> ClaimPrize(int rank, LeaguePlace mine)
    {
        StarLeagueManager.SendStarLeagueEndLog(rank);
        StarLeagueManager.Settle(mine.Prize);
        return Task.FromResult<Result?>(mine.Prize is var (id, count)
            ? new("Congratulations!", TellPlace(rank), true, () => LeagueRewardPopup.Open(LeagueLook.Star, id, count))
            : new("Well done!", "Keep enjoying next league!", false, () => Task.CompletedTask));
    }
}
