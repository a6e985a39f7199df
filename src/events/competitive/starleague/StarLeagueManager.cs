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

    /// <summary>How long before the end nobody can join any more, in hours; the long ranking at the weekend had its own.</summary>
    const int ClosedHours = 4, ClosedWeekendHours = 6;

    const int LevelsOfType = 200, LastType = 5;

    /// <summary>The player's stars in a ranking, and his place when it was last known; 0 without one.</summary>
    internal static readonly Kept<int> stars = new("STARLEAGUE_STARS") { Of = FirebaseRanking.GetRankingIndex },
        rank = new("LAST_NEW_RANKING_RANK") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>The player has seen its result.</summary>
    static readonly Kept<bool> isSettled = new("STARLEAGUE_SETTLED") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>What it has paid, by the kind of goods.</summary>
    static readonly Kept<int> paid = new("STARLEAGUE_PAID_") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>When the player joined it, for the log.</summary>
    static readonly Kept<string> joinedAt = new("NEW_STARLEAGUE_START_DATE", "") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>The last ranking that he was told of.</summary>
    internal static readonly Kept<int> told = new("STARLEAGUE_TUTORIAL", -1);

    /// <summary>The prizes by place.</summary>
    public static readonly IReadOnlyList<(string Id, int Count)> rewardList =
    [
        ("coin", 500), ("coin", 400), ("coin", 300), ("hammer", 2), ("hammer", 2), ("hammer", 2),
        ("thunder", 1), ("thunder", 1), ("thunder", 1), ("thunder", 1),
    ];

    /// <summary>The last ranking whose result the player has seen.</summary>
    static readonly PerPlayer<int> exposedResult = new();

    /// <summary>The player has seen this ranking's result.</summary>
    public static bool IsResultPopupExposedThisSession
    {
        get => exposedResult.Value == FirebaseRanking.GetRankingIndex();
        set => exposedResult.Value = value ? FirebaseRanking.GetRankingIndex() : 0;
    }

    // ---- The calendar ----

    public static DateTime GetRankingNow() => ServerTimeManager.PacificNow;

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

    /// <summary>It has begun.</summary>
    public static bool IsValidRankingIndex(int rankingIndex) => GetRankingStartTime(rankingIndex) <= GetRankingNow();

    /// <summary>The time until which the player can join a ranking.</summary>
    public static DateTime GetRankingEnterTime(int rankingIndex) => rankingIndex <= 0 ? DateTime.MinValue
        : GetRankingEndTime(rankingIndex).AddHours(IsWeekend(rankingIndex) ? -ClosedWeekendHours : -ClosedHours);

    /// <summary>Until nobody comes into the ranking any more; negative after that.</summary>
    public static TimeSpan TimeToJoin => GetRankingEnterTime(FirebaseRanking.GetRankingIndex()) - GetRankingNow();

    /// <summary>Negative once it's over.</summary>
    public static TimeSpan GetRankingRemainTime() => GetRankingEndTime(FirebaseRanking.GetRankingIndex()) - GetRankingNow();

    // ---- Who takes part ----

    public static bool IsOpen()
    {
        var now = GetRankingNow();
        bool isWeekend = now.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday;
        return now >= rankingStartDate && !(isWeekend && now > SPACERACE_START_DATE) && Opening.StarLeague.IsReached;
    }

    public static bool CanShow =>
        IsOpen() && (IsEnterRanking || TimeToJoin > TimeSpan.Zero);

    /// <summary>The player hasn't been told of the present ranking yet. How his last one has ended comes first.</summary>
    public static bool CanShowPopup => CanShow && !IsFinished && told.Value != FirebaseRanking.GetRankingIndex();

    public static void SetPopupIndex() => told.Value = FirebaseRanking.GetRankingIndex();

    public static bool IsEnterRanking => rank.Value > 0;

    /// <summary>The player has taken part in the present ranking, whatever became of it.</summary>
    public static bool IsEnterThisSeason => rank.In(GetRankingIndexByNow()).Value > 0;

    /// <summary>The player's ranking is over, and he hasn't seen the result yet.</summary>
    public static bool IsFinished => IsEnterRanking && IsOver && !isSettled.Value;

    static bool IsOver => FirebaseRanking.GetRankingIndex() is > 0 and var index && index < GetRankingIndexByNow();

    /// <summary>The player has a place in it, and hasn't seen how it ended.</summary>
    internal static bool IsToSettle(int ranking) => rank.In(ranking).Value > 0 && !isSettled.In(ranking).Value;

    /// <summary>
    /// Looks how the player's ranking stands. He's free for the next one when he has seen how it ended. One that still goes on can only
    /// have been settled under a wrong clock, and is open again.
    /// </summary>
    public static void Update()
    {
        FirebaseRanking.FindRanking();
        if (!IsOver) isSettled.Value = false;
        RefreshRanking();
    }

    /// <summary>Players meet others of about the same progress.</summary>
    public static int GetGroupType() => Math.Min(Player.LevelNumber / LevelsOfType + 1, LastType);

    // ---- Stars and places ----

    static GameData Player => Root.Data.gameData;

    public static void CollectStars(int won)
    {
        if (won == 0 || !IsEnterRanking || IsFinished) return;
        RaiseStars(stars.Value + won);
        FirebaseRanking.WriteScore(stars.Value);
    }

    /// <summary>Raises the player's stars to so many, unless he has them already.</summary>
    internal static void RaiseStars(long count)
    {
        if (count > stars.Value) stars.Value = (int)Math.Min(count, int.MaxValue);
    }

    public static int GetLastRankingRank() => rank.Value;

    /// <summary>The first place that is remembered also says that the player takes part.</summary>
    public static void SetLastRankingRank(int place) => rank.Value = place;

    /// <summary>The player stands before all others with as many stars.</summary>
    public static IReadOnlyList<RankingInfo> GetSortRankingList() =>
    [
        .. FirebaseRanking.rankingInfos.Concat(MadeUpRivals.All)
            .OrderByDescending(row => row.score).ThenByDescending(row => row.id == FirebaseRanking.RankingId),
    ];

    /// <summary>Reads the player's place at the table, by which the prizes go.</summary>
    public static void RefreshRanking()
    {
        if (FirebaseRanking.Mine is { } mine) SetLastRankingRank(1 + GetSortRankingList().TakeWhile(row => row.id != mine.id).Count());
    }

    /// <summary>
    /// The player's place counts: he gets his prize, and is free for the next ranking. Where a wrong clock had ended this one before, only
    /// what he has won since then is missing.
    /// </summary>
    public static void Settle((string Id, int Count)? reward) => Preferences.Together(() =>
    {
        if (isSettled.Value) return;
        isSettled.Value = true;
        if (reward is var (id, count) && count > paid[id].Value)
        {
            Goods.Grant([(id, count - paid[id].Value)], nameof(COFFREY_WHERE.event_starleague), nameof(COFFREY_WHERE.event_starleague),
                willFly: true);
            paid[id].Value = count;
        }
        FirebaseRanking.FindRanking();
    });

    /// <summary>Forgets the ranking.</summary>
    internal static void InitRankingData()
    {
        (rank.Value, stars.Value, joinedAt.Value) = (0, 0, "");
        MadeUpRivals.Leave();
    }

    // ---- Logs ----

    /// <summary>Once in each ranking.</summary>
    public static void SendStarLeagueStartLog()
    {
        if (joinedAt.Value != "") return;
        string time = joinedAt.Value = ServerTimeManager.Now.ToString(CultureInfo.InvariantCulture);
        Debugger.Info(time);
        AnalyticsHelper.LogEvent("STARLEAGUE", time, "in", "", "", CommonFunc.GetStageNameByLevelIndex(-1));
        AppsFlyerLogger.SendEvent("STARLEAGUE");
    }

    public static void SendStarLeagueEndLog(int rank)
    {
        if (joinedAt.Value != "")
            AnalyticsHelper.LogEvent("STARLEAGUE", joinedAt.Value, "result", stars.Value, rank,
                CommonFunc.GetStageNameByLevelIndex(-1));
    }
}
