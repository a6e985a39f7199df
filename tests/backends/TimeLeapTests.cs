/*
 * Takes a player through the game at the right time, then at a time in another year, then an hour
 * after the first, and checks that his progress is the same as before. Start sets the clocks of
 * services and player together, creates the game flow at the first call and restarts that same
 * flow later, so each test must do its preparations after the first Start. Every Start ends by
 * closing the lobby's popups. One test compares a text snapshot of the player's progress, the
 * other his ranking and race.
 */
using Zephra.Game.Tests;

namespace Zephra.Backends.Tests;

/// <summary>
/// Somebody starts the game once while his computer's clock is wrong, looks at everything there, and sets it right again.
/// </summary>
public class TimeLeapTests : TestServices
{
    /// <summary>A Saturday in the Christmas event, and the Monday before it.</summary>
    static readonly DateTime monday = new(2026, 12, 21, 20, 0, 0, DateTimeKind.Utc), today = monday.AddDays(5);

    /// <summary>
    /// Null until the first Start. xUnit makes a new instance for each test case, so no case takes
    /// over another's flow.
    /// </summary>
    GameFlow flow = null!;

    /// <summary>
    /// MoveWall gets the distance from the clock's present reading, so a leap to an earlier year is
    /// a negative span.
    /// </summary>
    static void SetPlayersClock(DateTime utcNow) => Clock.MoveWall(utcNow - Clock.UtcNow);

    void Start(DateTime utcNow)
    {
        Backend.Clock.Set(utcNow);
        if (flow == null)
        {
            // The clock is set before the flow exists, so that the game's first start already sees
            // this time.
            SetPlayersClock(utcNow);
            flow = new(cleared: 70);
            PremiumPassManager.DidShowTutorial = true;
        }
        else flow.Restart(() => SetPlayersClock(utcNow));
        // The popups are dealt with only once the server time is valid and the first sync is
        // complete.
        flow.Stage.Until(() => ServerTime.Instance.IsValidServerTime && LoadingHandler.IsInitSyncComplete);
        Preferences.SetText("PELLOR_TEMPLATE_TEMP_NAME", "Mika");
        SeeAll();
    }

    /// <summary>Past all that the lobby has to say.</summary>
    void SeeAll()
    {
        int frames = 0;
        // Counts quiet rounds in a row: a popup after 59 of them sets the count back to 0, as the
        // next may open a little later.
        for (int quiet = 0; quiet < 60; quiet = PopupManager.CurrentPopup == null && !PopupManager.IsChanging ? quiet + 1 : 0)
        {
            Assert.True(frames++ < 5000, $"There's no way out of {GameFlow.Popup}");
            flow.Stage.Frames();

            if (PopupManager.CurrentPopup is Component popup && !PopupManager.IsChanging && !ScreenMultiLock.IsLock)
            {
                // A live claim button is tapped rather than escaped, so rewards offered here are
                // taken and can change the state.
                if (popup.Owner.Find("btnClaim") is { IsLive: true }) flow.Tap("btnClaim");
                else flow.Stage.Press(Key.Escape);
            }
        }
    }

    static readonly EventInfo christmas = EventManager.GetEvent(EVENT_TYPE.CHRISTMAS)!;

    /// <summary>
    /// Read anew at each use, since the season may differ after a leap. Without a season, its
    /// values are blank in the snapshot.
    /// </summary>
    static SeasonInfo? Season => PremiumPassManager.CurrentSeasonInfo;

    /// <summary>Where the player stands in all that time ends.</summary>
    static string State => $"""
        pass {Season?.SeasonNumber} {PremiumPassManager.CanParticipate} {Season?.GetCount(SeasonCountType.CURRENT)}
        daily {Daily7RewardManager.Count} {Daily7RewardManager.CanGetDailyReward()}
        mission {MissionPopup.Info?.category} {MissionPopup.Count} {MissionPopup.GetStage()}
        weekend {CustomAdventureManager.IsShow()} {CustomAdventureManager.StageIndex} {CustomAdventureManager.ClearCount}
        its end {CustomAdventureManager.GetRemainTime().Days}
        Christmas {EventManager.IsActivated()} {EventManager.GetLastEventYear()} {EventManager.GetCurrEventLevelIndex(christmas)}
        its prize {EventManager.HasGotReward(EVENT_TYPE.CHRISTMAS, 0)}
        medals {MedalRushManager.MedalRushCount} {MedalRushManager.GetRemainTime().Days}
        welcome {WelcomeBackManager.CanGetReward()}
        offers {WeekendSaleManager.CanShow()} {StarterKitManager.CanShowPopup()} {PurchaseManager.LastPurchaseDate:d}
        """;

    [Theory]
    [InlineData(2031)]
    [InlineData(2024)]
    [InlineData(1970)]
    public void All_goes_on_when_it_is_right_again(int year)
    {
        Start(today);
        Daily7RewardManager.IsResting = false;
        Daily7RewardManager.GetReward(false);
        PremiumPassManager.ProcessAfterGameClear(70, new() { index = 70 });
        MissionPopup.DrawIfDue();
        Preferences.SetInt("MISSION_COLLECT_COUNT_KEY", 1);
        CustomAdventureManager.EnterEvent();
        CustomAdventureManager.StartLevel();
        CustomAdventureManager.SetResult(true);
        // The levels are cleared and saved before their first prize is claimed.
        foreach (var level in christmas.Levels.levelRecords.Take(7))
        {
            level.record.isClear = true;
            level.SaveContext();
        }
        EventManager.SetLastEventType(EVENT_TYPE.CHRISTMAS);
        EventManager.GetReward(christmas, 0);
        MedalRushManager.CheatStart();
        MedalRushManager.MedalRushCount = 2;
        WelcomeBackManager.SeePlayer();
        SeeAll();
        // Taken after SeeAll, because closing popups may itself claim something.
        string before = State;
        // Makes sure that the adventure is open and its one win counted, so the comparison covers
        // real progress.
        Assert.Contains("weekend True 0 1", before);

        Start(new(year, 12, 27, 20, 0, 0, DateTimeKind.Utc));
        // Acts at the wrong time too, so that there is something which could spoil the saved
        // progress.
        Daily7RewardManager.GetReward(false);
        MissionPopup.DrawIfDue();
        // Without a visible change in the other year, the equality at the end would prove little.
        Assert.NotEqual(before, State);

        // 21:00 UTC on the same Saturday.
        Start(today.AddHours(1));
        Assert.Equal(before, State);
    }

    /// <summary>Those go on, too, that others run.</summary>
    [Theory]
    [InlineData(2031)]
    [InlineData(1970)]
    public void He_goes_on_competing(int year)
    {
        Start(monday);
        flow.Stage.Until(FirebaseRanking.CheckRanking());
        StarLeagueManager.SetLastRankingRank(1);
        StarLeagueManager.CollectStars(7);
        Assert.Equal(JoinResultType.Success, flow.Stage.Until(TolvarRaceHelper.JoinAsync()));
        flow.Stage.Until(TolvarHelper.Submit(2));
        // Remembered before the leap, to be compared after the return.
        int ranking = FirebaseRanking.GetRankingIndex();

        Start(new(year, 12, 22, 20, 0, 0, DateTimeKind.Utc));

        Start(monday.AddHours(1));
        flow.Stage.Until(FirebaseRanking.CheckRanking());
        Assert.Equal((ranking, true, false),
            (FirebaseRanking.GetRankingIndex(), StarLeagueManager.IsEnterRanking, StarLeagueManager.IsFinished));
        Assert.Equal(7, FirebaseRanking.Mine!.score);
        var race = flow.Stage.Until(TolvarHelper.GetLeaderboardData(forceUpdate: true))!;
        // Either outcome will do: a player no longer in the race must be able to join again, and
        // one still in it must find it running.
        if (race.State == LeaderBoardState.NotJoined) Assert.Equal(JoinResultType.Success, flow.Stage.Until(TolvarRaceHelper.JoinAsync()));
        else Assert.Equal(LeaderBoardState.Progressing, race.State);
    }
}
