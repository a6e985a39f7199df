using System.Globalization;

namespace Zephra;

/// <summary>
/// The rules of the star league. Twice a week players of the same progress compete for two days: every star that they win counts, and the
/// first ten of a group get a prize.
/// </summary>
public static class StarLeagueManager
{
    /// <summary>The calendar's first day, a Monday. All its times are those of the Pacific coast.</summary>
    static readonly DateTime rankingStartDate = new(2022, 1, 3);

    /// <summary>From here on there's no ranking from Friday to Sunday any more: the race is run then.</summary>
    static readonly DateTime SPACERACE_START_DATE = new(2023, 6, 12);

    internal const int openLevel = 35;

    /// <summary>How long before the end nobody can join any more, in hours; the long ranking at the weekend had its own.</summary>
    const int ClosedHours = 4, ClosedWeekendHours = 6;

    const int LevelsOfType = 200, LastType = 5;

    const string PopupKey = "STARLEAGUE_TUTORIAL", RankKey = "LAST_NEW_RANKING_RANK", StartKey = "NEW_STARLEAGUE_START_DATE",
        SeasonKey = "STARLEAGUE_ENTER_SEASON_{0}";

    /// <summary>The prizes by place.</summary>
    public static readonly IReadOnlyList<(string Id, int Count)> rewardList =
    [
        ("coin", 500), ("coin", 400), ("coin", 300), ("hammer", 2), ("hammer", 2), ("hammer", 2),
        ("thunder", 1), ("thunder", 1), ("thunder", 1), ("thunder", 1),
    ];

    static readonly PerPlayer<bool> isResultExposed = new();

    /// <summary>The last ranking whose result the player has seen.</summary>
    static readonly ReceivedGifts settled = new("starleague");

    /// <summary>The lobby has opened the result by itself already.</summary>
    public static bool IsResultPopupExposedThisSession { get => isResultExposed.Value; set => isResultExposed.Value = value; }

    // ---- The calendar ----

    static DateTime GetRankingNow() => ServerTimeManager.PacificNow;

    /// <summary>Rankings are numbered by weeks and by their places in the week, from 1: the fourth week's second one is 32.</summary>
    public static int GetRankingIndexByNow()
    {
        var now = GetRankingNow();
        if (now < rankingStartDate) return int.MinValue;
        int slot = now.DayOfWeek == DayOfWeek.Sunday ? 3 : ((int)now.DayOfWeek + 1) / 2;
        return (now - rankingStartDate).Days / 7 * 10 + slot;
    }

    static bool IsWeekend(int rankingIndex) => rankingIndex % 10 == 3;

    public static DateTime GetRankingStartTime(int rankingIndex) => rankingIndex <= 0 ? DateTime.MinValue
        : rankingStartDate.AddDays(rankingIndex / 10 * 7 + rankingIndex % 10 * 2 - 2);

    public static DateTime GetRankingEndTime(int rankingIndex) => rankingIndex <= 0 ? DateTime.MinValue
        : GetRankingStartTime(rankingIndex).AddDays(IsWeekend(rankingIndex) ? 3 : 2);

    /// <summary>The time until which the player can join a ranking.</summary>
    public static DateTime GetRankingEnterTime(int rankingIndex) => rankingIndex <= 0 ? DateTime.MinValue
        : GetRankingEndTime(rankingIndex).AddHours(IsWeekend(rankingIndex) ? -ClosedWeekendHours : -ClosedHours);

    public static bool IsValidRankingIndex(int rankingIndex) => GetRankingNow() >= GetRankingStartTime(rankingIndex);

    /// <summary>Negative once it's over.</summary>
    public static TimeSpan GetRankingRemainTime() => GetRankingEndTime(FirebaseRanking.GetRankingIndex()) - GetRankingNow();

    // ---- Who takes part ----

    public static bool IsOpen()
    {
        var now = GetRankingNow();
        bool isWeekend = now.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday;
        return now >= rankingStartDate && !(isWeekend && now > SPACERACE_START_DATE) && Player.LevelNumber >= openLevel;
    }

    public static bool CanShow =>
        IsOpen() && (IsEnterRanking || GetRankingNow() < GetRankingEnterTime(FirebaseRanking.GetRankingIndex()));

    /// <summary>The player hasn't been told of the present ranking yet.</summary>
    public static bool CanShowPopup => CanShow && Preferences.GetInt(PopupKey, -1) < FirebaseRanking.GetRankingIndex();

    public static void SetPopupIndex() => PrefsHelper.SetInt(PopupKey, FirebaseRanking.GetRankingIndex());

    public static bool IsEnterRanking => Preferences.Has(RankKey);

    /// <summary>The player has taken part in the present ranking, whatever became of it.</summary>
    public static bool IsEnterThisSeason => Preferences.Has(string.Format(SeasonKey, GetRankingIndexByNow()));

    /// <summary>The player's ranking is over, and he hasn't seen the result yet.</summary>
    public static bool IsFinished => IsEnterRanking && IsOver && !IsSettled(FirebaseRanking.GetRankingIndex());

    static bool IsOver => FirebaseRanking.GetRankingIndex() is > 0 and var index && index < GetRankingIndexByNow();

    /// <summary>
    /// Forgets a ranking that has ended without the player or is settled, or in which he can't be; in the others he sees his place change.
    /// </summary>
    public static void Update()
    {
        if (IsOver && !IsFinished || IsOpen() && FirebaseRanking.HasJoinedTooEarly) FirebaseRanking.ResetRankingIndex();
        if (!IsFinished) RefreshRanking();
    }

    /// <summary>Players meet others of about the same progress.</summary>
    public static int GetGroupType() => Math.Min(Player.LevelNumber / LevelsOfType + 1, LastType);

    // ---- Stars and places ----

    static GameData Player => Root.Data.gameData;

    public static void CollectStars(int won)
    {
        if (won == 0 || !IsEnterRanking || IsFinished) return;
        RaiseStars(Player.record.getStarCount + won);
        FirebaseRanking.WriteScore(Player.record.getStarCount);
    }

    /// <summary>Raises the player's stars to so many, unless he has them already.</summary>
    internal static void RaiseStars(long count)
    {
        if (count <= Player.record.getStarCount) return;
        Player.record.getStarCount = (int)Math.Min(count, int.MaxValue);
        Player.SaveContext();
    }

    /// <summary>The player's place when it was last known; 0 without one.</summary>
    public static int GetLastRankingRank() => Preferences.GetInt(RankKey);

    /// <summary>The first place that is remembered also says that the player takes part.</summary>
    public static void SetLastRankingRank(int rank) => Preferences.Together(() =>
    {
        PrefsHelper.SetInt(RankKey, rank);
        PrefsHelper.SetDone(string.Format(SeasonKey, FirebaseRanking.GetRankingIndex()), true);
    });

    /// <summary>The player stands before all others with as many stars.</summary>
    public static IReadOnlyList<RankingInfo> GetSortRankingList() =>
    [
        .. FirebaseRanking.rankingInfos.Concat(MadeUpRivals.All)
            .OrderByDescending(row => row.score).ThenByDescending(row => row.id == FirebaseRanking.RankingId),
    ];

    /// <summary>The place is the one at the table: the prizes go by it.</summary>
    public static void RefreshRanking()
    {
        if (FirebaseRanking.Mine is not { } mine) return;
        int rank = 1 + GetSortRankingList().Count(row => row.score > mine.score);
        if (rank != GetLastRankingRank()) SetLastRankingRank(rank);
    }

    /// <summary>Null without a prize. A player who hasn't won a star gets none.</summary>
    public static (string Id, int Count)? GetReward(int rank, long score) =>
        rank <= rewardList.Count && score > 0 ? rewardList[rank - 1] : null;

    /// <summary>The player's place counts: he gets his prize, once on all his computers, and is free for the next ranking.</summary>
    public static void Settle((string Id, int Count)? reward) => Preferences.Together(() =>
    {
        int ranking = FirebaseRanking.GetRankingIndex();
        if (!IsSettled(ranking))
        {
            settled.ForgetAllBut([]);
            settled.Receive($"{ranking}", () =>
            {
                if (reward is { } prize)
                    Goods.Grant([prize], nameof(COFFREY_WHERE.event_starleague), nameof(COFFREY_WHERE.event_starleague), willFly: true);
            });
        }
        FirebaseRanking.ResetRankingIndex();
    });

    /// <summary>
    /// On whatever computer. Rankings come one after the other, so the last one tells of all; one that is still to come tells of a wrong
    /// clock.
    /// </summary>
    static bool IsSettled(int ranking) =>
        settled.Ids.Any(id => int.TryParse(id, out int last) && last >= ranking && last <= GetRankingIndexByNow());

    /// <summary>Forgets the ranking.</summary>
    internal static void InitRankingData()
    {
        Preferences.Delete(RankKey);
        Preferences.Delete(StartKey);
        MadeUpRivals.Leave();
        Player.record.getStarCount = 0;
        Player.SaveContext();
    }

    // ---- Logs ----

    /// <summary>Once in each ranking.</summary>
    public static void SendStarLeagueStartLog()
    {
        if (Preferences.Has(StartKey)) return;
        string time = ServerTimeManager.Now.ToString(CultureInfo.InvariantCulture);
        PrefsHelper.SetText(StartKey, time);
        AnalyticsHelper.LogEvent("STARLEAGUE", time, "in", "", "", CommonFunc.GetStageNameByLevelIndex(-1));
        AppsFlyerLogger.SendEvent("STARLEAGUE");
    }

    public static void SendStarLeagueEndLog(int rank)
    {
        if (Preferences.Has(StartKey))
            AnalyticsHelper.LogEvent("STARLEAGUE", Preferences.GetText(StartKey), "result", Player.record.getStarCount, rank,
                CommonFunc.GetStageNameByLevelIndex(-1));
    }
}
