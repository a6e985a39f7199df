namespace Zephra;

/// <summary>
/// The rules of the star league. Twice a week there's a ranking: for two days, players with about the same progress compete for stars. The
/// first ten of a group get a reward, if they have any stars.
/// </summary>
public static class StarLeagueManager
{
    /// <summary>The number of hours before a ranking's end in which nobody can join it any more.</summary>
    const int ClosedHours = 4;

    /// <summary>
    /// The number of hours before the end of the weekend's ranking in which nobody could join it. This ranking doesn't take place any more.
    /// </summary>
    const int ClosedWeekendHours = 6;

    const int LevelsOfType = 200, LastType = 5;

    /// <summary>The first day of the first ranking, a Monday. All times of the league are Pacific time.</summary>
    static readonly DateTime rankingStartDate = new(2022, 1, 3);

    /// <summary>From this day on there's no ranking from Friday to Sunday: the race takes place then.</summary>
    static readonly DateTime SPACERACE_START_DATE = new(2023, 6, 12);

    /// <summary>The stars that the player has won in the ranking.</summary>
    internal static readonly Kept<int> stars = new("STARLEAGUE_STARS") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>The player's last known place in the ranking, from 1; 0 if they haven't joined.</summary>
    internal static readonly Kept<int> rank = new("LAST_NEW_RANKING_RANK") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>Whether the player has seen the ranking's result.</summary>
    static readonly Kept<bool> isSettled = new("STARLEAGUE_SETTLED") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>The number of each item that the player has already got as the ranking's reward.</summary>
    static readonly Kept<int> paid = new("STARLEAGUE_PAID_") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>When the player joined the ranking, for the log.</summary>
    static readonly Kept<string> joinedAt = new("NEW_STARLEAGUE_START_DATE", "") { Of = FirebaseRanking.GetRankingIndex };

    /// <summary>The last ranking that was announced to the player.</summary>
    internal static readonly Kept<int> told = new("STARLEAGUE_TUTORIAL", -1);

    /// <summary>The rewards by place.</summary>
    public static readonly IReadOnlyList<(string Id, int Count)> rewardList =
    [
        ("coin", 500), ("coin", 400), ("coin", 300), ("hammer", 2), ("hammer", 2), ("hammer", 2),
        ("thunder", 1), ("thunder", 1), ("thunder", 1), ("thunder", 1),
    ];

    /// <summary>The last ranking whose result the player has seen in this run of the program.</summary>
    static readonly PerPlayer<int> exposedResult = new();

    /// <summary>Whether the player has seen the result of their ranking in this run of the program.</summary>
    public static bool IsResultPopupExposedThisSession
    {
        get => exposedResult.Value == FirebaseRanking.GetRankingIndex();
        set => exposedResult.Value = value ? FirebaseRanking.GetRankingIndex() : 0;
    }

    // ---- The calendar ----

    public static DateTime GetRankingNow() => ServerTimeManager.PacificNow;

    /// <summary>
    /// Returns the number of the ranking that goes on now. It's made of the week and of the ranking's place in it, from 1: the second
    /// ranking of the fourth week is 32.
    /// </summary>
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

    /// <summary>Whether the ranking has begun.</summary>
    public static bool IsValidRankingIndex(int rankingIndex) => GetRankingStartTime(rankingIndex) <= GetRankingNow();

    /// <summary>Returns the last moment at which the player can join the ranking.</summary>
    public static DateTime GetRankingEnterTime(int rankingIndex) => rankingIndex <= 0 ? DateTime.MinValue
        : GetRankingEndTime(rankingIndex).AddHours(IsWeekend(rankingIndex) ? -ClosedWeekendHours : -ClosedHours);

    /// <summary>Returns the time until the ranking ends; negative after its end.</summary>
    public static TimeSpan GetRankingRemainTime() => GetRankingEndTime(FirebaseRanking.GetRankingIndex()) - GetRankingNow();

    // ---- Taking part ----

    public static bool IsOpen()
    {
        var now = GetRankingNow();
        bool isWeekend = now.DayOfWeek is DayOfWeek.Friday or DayOfWeek.Saturday or DayOfWeek.Sunday;
        return now >= rankingStartDate && !(isWeekend && now > SPACERACE_START_DATE) && Opening.StarLeague.IsReached;
    }

    public static bool CanShow => IsOpen() && (IsEnterRanking || GetRankingNow() < GetRankingEnterTime(FirebaseRanking.GetRankingIndex()));

    /// <summary>Whether to announce the present ranking to the player. The result of their last one comes first.</summary>
    public static bool CanShowPopup => CanShow && !IsFinished && told.Value != FirebaseRanking.GetRankingIndex();

    public static void SetPopupIndex() => told.Value = FirebaseRanking.GetRankingIndex();

    public static bool IsEnterRanking => rank.Value > 0;

    /// <summary>Whether the player has a place in the present ranking, even after seeing its result.</summary>
    public static bool IsEnterThisSeason => rank.In(GetRankingIndexByNow()).Value > 0;

    /// <summary>Whether the player's ranking is over and they haven't seen the result yet.</summary>
    public static bool IsFinished => IsEnterRanking && IsOver && !isSettled.Value;

    static bool IsOver => FirebaseRanking.GetRankingIndex() is > 0 and var index && index < GetRankingIndexByNow();

    /// <summary>Whether the player has a place in this ranking and hasn't seen the result yet.</summary>
    internal static bool IsToSettle(int ranking) => rank.In(ranking).Value > 0 && !isSettled.In(ranking).Value;

    /// <summary>
    /// Finds out which ranking the player takes part in, and their place. Players stay in a ranking that is over until they have seen its
    /// result. If they have seen the result of a ranking that still goes on, the clock was wrong: that ranking is opened again.
    /// </summary>
    public static void Update()
    {
        FirebaseRanking.FindRanking();
        if (!IsOver) isSettled.Value = false;
        RefreshRanking();
    }

    /// <summary>
    /// Returns the type of the player's group, which depends on their level: players compete with others of about the same progress.
    /// </summary>
    public static int GetGroupType() => Math.Min(Player.LevelNumber / LevelsOfType + 1, LastType);

    // ---- Stars and places ----

    static GameData Player => Root.Data.gameData;

    public static void CollectStars(int won)
    {
        if (won == 0 || !IsEnterRanking || IsFinished) return;
        RaiseStars(stars.Value + won);
        FirebaseRanking.WriteScore(stars.Value);
    }

    /// <summary>Raises the player's stars to this number, unless there are already more.</summary>
    internal static void RaiseStars(long count)
    {
        if (count > stars.Value) stars.Value = (int)Math.Min(count, int.MaxValue);
    }

    public static int GetLastRankingRank() => rank.Value;

    /// <summary>Saves the player's place. Having a place also means taking part.</summary>
    public static void SetLastRankingRank(int place) => rank.Value = place;

    /// <summary>
    /// Returns the players of the group, most stars first. The player's own row is before all others with the same number.
    /// </summary>
    public static IReadOnlyList<RankingInfo> GetSortRankingList() =>
    [
        .. FirebaseRanking.rankingInfos.Concat(MadeUpRivals.All)
            .OrderByDescending(row => row.score).ThenByDescending(row => row.id == FirebaseRanking.RankingId),
    ];

    /// <summary>Saves the player's present place in the table.</summary>
    public static void RefreshRanking()
    {
        if (FirebaseRanking.Mine is { } mine) SetLastRankingRank(1 + GetSortRankingList().TakeWhile(row => row.id != mine.id).Count());
    }

    /// <summary>
    /// Gives the player the reward for their place, and lets them join the next ranking. If a wrong clock had ended the ranking before, the
    /// player has already got a reward for it, and now only gets the difference.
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

    /// <summary>Resets the player's place and stars in the ranking.</summary>
    internal static void InitRankingData()
    {
        (rank.Value, stars.Value, joinedAt.Value) = (0, 0, "");
        MadeUpRivals.Leave();
    }

    // ---- Logs ----

    /// <summary>Logs that the player has joined the ranking, once for each ranking.</summary>
    public static void SendStarLeagueStartLog()
    {
        if (joinedAt.Value != "") return;
        string time = joinedAt.Value = $"{ServerTimeManager.Now}";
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
