namespace Zephra;

/// The league of won stars. Nobody is in it yet.
public static class StarLeagueManager
{
    static StarLeagueManager() => PlayerState.Forgotten += static () => GetLastRankingRank = 0;

    /// The player's place; 0 without one.
    public static int GetLastRankingRank { get; internal set; }

    public static bool CanShow => IsEnterRanking;

    /// The player has taken part in the league that runs now, which has a number of its own.
    public static bool IsEnterThisSeason => IsEnterRanking;
    public static int GetRankingIndexByNow() => 0;

    /// Of the league that runs now.
    public static TimeSpan GetRankingRemainTime() => RemainTime;
    internal static TimeSpan RemainTime { get; set; }

    public static bool CanShowPopup => false;
    public static bool IsEnterRanking => GetLastRankingRank > 0;
    public static bool IsFinished => false;

    public static void CollectStars(int won)
    {
        if (won == 0 || !IsEnterRanking || IsFinished) return;
        var data = Root.Data.gameData;
        data.record.getStarCount += won;
        data.SaveContext();
        FirebaseRanking.WriteScore(data.record.getStarCount);
    }

    /// The player has been told of the current ranking.
    public static void SetPopupIndex() { }
}
