namespace Zephra.Backends.Tests;

/// <summary>The player's way to the leagues: from the lobby into a level, and on to the table.</summary>
public sealed class ContestRoadTests : TestServices
{
    static readonly DateTime monday = new(2026, 5, 4, 20, 0, 0, DateTimeKind.Utc);

    GameFlow Begin(int cleared)
    {
        Backend.Clock.Set(monday);
        var flow = new GameFlow(cleared);
        UserNickNameManager.keptName.Value = "Mika";
        PremiumPassManager.DidShowStartPopup = PremiumPassManager.DidShowTutorial = true;
        return flow;
    }

    static string? Popup => GameFlow.Popup;

    /// <summary>The number of rows in the open league's table; null if none is open.</summary>
    static int? Rows => (PopupManager.CurrentPopup as LeaguePopup)?.Owner.Find("rows")?.Children.Count;

    /// <summary>Waits until the given popup is open and its button is visible. Closes all popups that come before it.</summary>
    static void Await(GameFlow flow, string popup, string? button = null) => flow.Stage.Until(() =>
    {
        if (PopupManager.IsChanging || ScreenMultiLock.IsLock || Popup == null) return false;
        if (Popup == popup) return button == null || ((Component)PopupManager.CurrentPopup!).Owner.Find(button)!.IsLive;
        Gallery.LeaveCard(flow.Stage);
        return false;
    });

    [Fact]
    public void Clearing_everything_leads_to_the_cup_and_to_a_first_trophy()
    {
        var flow = Begin(Root.Data.pack.levelRecords.Count);
        Await(flow, nameof(GoldenCupAlarmPopup));
        flow.CloseAll();
        Assert.True(GoldenCupManager.DidShowAlarmPopupThisSeason);

        // The lobby now has only the invitation to the cup to show.
        (GoldenCupManager.DidShowAlarmPopupThisSeason, GoldenCupManager.DidShowTutorial) = (false, false);
        PageManager.Change(nameof(MainPage), WayOn.GoldenCup);
        flow.Await(nameof(GoldenCupAlarmPopup));
        flow.Tap("btnContinue");
        flow.Await(nameof(GoldenCupTutorialPopup));
        flow.Stage.Tap(World.Find("tutorial")!.Find("IconGoldenCup")!);
        flow.AwaitPage(nameof(GoldenCupPage));
        flow.Stage.Seconds(1);
        flow.Stage.Tap(World.Find<TabGoldenCupPageHome>()!.Owner.Find("btnPlay")!);
        flow.Await(nameof(ReadyPopup));
        PlayRound(flow, isClear: true);
        Await(flow, nameof(GoldenCupPopup));
        flow.Stage.Until(() => Rows == 9);
        Assert.Equal((1, true), (GoldenCupManager.GetCurrentRoundIndex(), GoldenCupManager.IsParticipant));
        PremiumPassManager.CurrentSeasonInfo!.UpdatePreviousCount(); // else the season pass would show its progress first
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(ReadyPopup));

        // Until the player has a second trophy, each result leads to the cup's page.
        PlayRound(flow, isClear: false);
        flow.AwaitPage(nameof(GoldenCupPage));
        flow.CloseAll();
        flow.Stage.Tap(World.Find<TabGoldenCupPageHome>()!.Owner.Find("btnPlay")!);
        flow.Await(nameof(ReadyPopup));

        // After the cup's end, PLAY doesn't lead into another level: the page then offers the results.
        SetTime(new(2026, 5, 7, 8, 0, 1, DateTimeKind.Utc));
        flow.Tap("btnPlay");
        flow.Await(null);
        flow.Stage.Tap(World.Find<TabGoldenCupPageHome>()!.Owner.Find("btnPlay")!);
        Await(flow, nameof(GoldenCupPopup));
        Assert.Equal(nameof(GoldenCupPage), GameFlow.Page);
    }

    /// <summary>Plays the round whose card is open, and leaves its result.</summary>
    static void PlayRound(GameFlow flow, bool isClear)
    {
        flow.Tap("btnPlay");
        flow.AwaitTurn();
        flow.End(isClear);
        Await(flow, nameof(GoldenCupResultPopup), "btnPlay");
        flow.Stage.Tap(World.Find<GoldenCupResultPopup>()!.Owner.Find("btnPlay")!);
    }

    /// <summary>Begins while the last cup's reward is still to come. The services of the cup and of rewards fail.</summary>
    GameFlow BeginWithPrize()
    {
        var flow = Begin(Root.Data.pack.levelRecords.Count);
        Await(flow, nameof(GoldenCupAlarmPopup));
        flow.CloseAll();
        Backend.Faults["championsLeague_v2"] = Backend.Faults["exchangeReward_v2"] = Fault.Failing;
        flow.Stage.Until(GoldenCupManager.RequestGetReward());
        return flow;
    }

    /// <summary>The last cup's reward is still to come, and the new table can't be loaded.</summary>
    [Fact]
    public void The_cup_goes_on_while_its_services_fail()
    {
        var flow = BeginWithPrize();
        PageManager.Change(nameof(GoldenCupPage));
        flow.AwaitPage(nameof(GoldenCupPage));
        flow.CloseAll();
        flow.Stage.Tap(World.Find<TabGoldenCupPageHome>()!.Owner.Find("btnPlay")!);
        flow.Await(nameof(ReadyPopup));
        PlayRound(flow, isClear: true);
        Await(flow, nameof(ReadyPopup));
        Assert.Equal((1, null), (GoldenCupManager.GetCurrentRoundIndex(), GoldenCupManager.TableInfo));
    }

    /// <summary>The last cup's reward is still to come, and the player begins a level before the services have answered.</summary>
    [Fact]
    public void A_late_reward_does_not_open_over_a_level()
    {
        var flow = BeginWithPrize();
        Backend.Faults.Mend();
        Backend.InTurn(() => Backend.Get<RewardExchange>().Give(new(KaironHelper.UserId!, "goldencup", [new("coin", 300)])));
        (Backend.Faults["exchangeReward_v2"], Backend.Faults.SlowSeconds) = (Fault.Slow, 3);
        PageManager.Change(nameof(MainPage), WayOn.Main);
        flow.AwaitPage(nameof(MainPage));
        flow.Stage.Seconds(1);
        flow.Enter(level: 30);
        for (int i = 0; i < 100; i++)
        {
            flow.Stage.Seconds(0.1);
            Assert.Null(Popup);
        }
        Backend.Faults.Mend();
        PageManager.Change(nameof(MainPage), WayOn.Main);
        Await(flow, nameof(LeagueRewardPopup));
    }

    /// <summary>
    /// The game's clock is a minute ahead of the services' clock: when the game asks for the next season, the services still have the last
    /// one.
    /// </summary>
    [Fact]
    public void A_game_left_open_invites_to_the_next_cup()
    {
        var flow = Begin(Root.Data.pack.levelRecords.Count);
        Await(flow, nameof(GoldenCupAlarmPopup));
        flow.CloseAll();
        DateTime end = new(2026, 5, 7, 8, 0, 0, DateTimeKind.Utc);
        Backend.Clock.Set(end.AddMinutes(-1));
        ServerTime.Instance.Set(end.AddSeconds(1));
        flow.Stage.Seconds(3);
        SetTime(end.AddHours(1));
        flow.Stage.Seconds(3);
        PageManager.Change(nameof(MainPage), WayOn.Main);
        Await(flow, nameof(GoldenCupAlarmPopup));
    }

    [Fact]
    public void The_lobby_invites_to_the_star_league_and_shows_the_result_once()
    {
        var flow = Begin(cleared: 40);
        StarLeagueManager.told.Value = -1;
        var home = World.Find<TabMainPageHome>()!;
        new LobbyQueue(home).Run().Forget();
        Await(flow, nameof(StarLeagueAlarmPopup));
        flow.Tap("btnContinue");
        flow.Await(nameof(StarLeaguePopup));
        flow.Stage.Until(() => Rows == 36);
        flow.Stage.Press(Key.Escape);
        Await(flow, nameof(ReadyPopup));
        Assert.True(StarLeagueManager.IsEnterRanking);

        Backend.Clock.Set(new(2026, 5, 6, 20, 0, 0, DateTimeKind.Utc));
        flow.Restart();
        Await(flow, nameof(StarLeaguePopup));
        flow.Stage.Until(() => !StarLeagueManager.IsEnterRanking);
    }

    /// <summary>However the invitation is closed, the player sees the league's table, and is then offered the next level.</summary>
    [Fact]
    public void A_result_invites_to_the_star_league_and_leads_there()
    {
        var flow = Begin(cleared: 40);
        flow.Enter(40);
        StarLeagueManager.told.Value = -1;
        flow.End(isClear: true);
        flow.Await(nameof(StarLeagueAlarmPopup));
        Assert.True(World.Find<ResultPopup>()!.Owner.Find("btnPlay")!.IsLive);
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(StarLeaguePopup));
        Assert.Equal(nameof(MainPage), GameFlow.Page);
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(ReadyPopup));
    }

    /// <summary>The player has declined the invitation, and changes their mind after the next level.</summary>
    [Fact]
    public void The_star_league_can_still_be_joined_below_a_result()
    {
        var flow = Begin(cleared: 40);
        StarLeagueManager.SetPopupIndex();
        flow.Enter(40);
        flow.End(isClear: true);
        Await(flow, nameof(ResultPopup), "btnPlay");
        var row = World.Find<StarLeagueRow>()!.Owner;
        Assert.Equal("STAR LEAGUE", row.All<Label>().Single().Text);
        flow.Stage.Tap(row);
        flow.Await(nameof(StarLeaguePopup));
        flow.Stage.Until(() => Rows == 36);
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(ResultPopup));
        flow.Stage.Frames(2);
        Assert.Equal($"#{StarLeagueManager.GetLastRankingRank()}", row.All<Label>().Single().Text);
    }

    /// <summary>The services don't tell the time this evening. The computer's clock is right.</summary>
    [Fact]
    public void Contests_go_on_by_the_computers_clock()
    {
        var flow = Begin(Root.Data.pack.levelRecords.Count);
        Await(flow, nameof(GoldenCupAlarmPopup));
        flow.CloseAll();
        GoldenCupManager.LevelClear();
        flow.Stage.Until(() => GoldenCupManager.MyRank > 0);
        StarLeaguePopup.Open().Forget();
        flow.Stage.Until(() => Rows == 36);
        Backend.Faults["time"] = Fault.Failing;
        flow.Restart();
        flow.CloseAll();
        StarLeaguePopup.Open().Forget();
        flow.Stage.Until(() => Rows == 36);
        flow.CloseAll();

        flow.Restart(() => Clock.MoveWall(TimeSpan.FromDays(3)));
        Assert.False(ServerTime.Instance.IsValidServerTime);
        Assert.True(GoldenCupManager.IsFinished);
    }

    /// <summary>A player who has cleared all levels can win stars only in the golden cup.</summary>
    [Fact]
    public void The_star_league_leads_to_the_cup_once_everything_is_cleared()
    {
        var flow = Begin(Root.Data.pack.levelRecords.Count);
        Await(flow, nameof(GoldenCupAlarmPopup));
        flow.CloseAll();
        StarLeagueManager.told.Value = -1;
        PageManager.Change(nameof(MainPage), WayOn.Main);
        Await(flow, nameof(StarLeagueAlarmPopup));
        flow.Tap("btnContinue");
        flow.Await(nameof(StarLeaguePopup));
        flow.Stage.Until(() => Rows == 36);
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(GoldenCupAlarmPopup));
    }

    [Fact]
    public void An_invitation_that_was_open_all_night_leads_to_no_league_that_is_over()
    {
        var flow = Begin(cleared: 40);
        StarLeagueManager.told.Value = -1;
        var run = new LobbyQueue(World.Find<TabMainPageHome>()!, [new("league", () => true, StopIf: StarLeagueInvitation.Invite)]).Run();
        Await(flow, nameof(StarLeagueAlarmPopup));
        SetTime(monday.AddDays(4));
        flow.Tap("btnContinue");
        flow.Await(nameof(ReadyPopup));
        flow.Stage.Press(Key.Escape);
        flow.Stage.Until(() => run.IsCompleted);
    }

    /// <summary>The lobby asks the services for the reward once at each visit.</summary>
    [Theory]
    [InlineData("championsLeague_v2")]
    [InlineData("database")]
    public void A_reward_that_the_services_cannot_give_now_comes_at_a_later_visit(string service)
    {
        bool isCup = service != "database";
        var flow = Begin(isCup ? Root.Data.pack.levelRecords.Count : 40);
        flow.Stage.Until(() => LoadingHandler.IsInitSyncComplete && GoldenCupManager.GetSeasonNumber() >= 0);
        if (isCup)
        {
            for (int i = 0; i < 200; i++) GoldenCupManager.LevelClear();
            flow.Stage.Until(() => GoldenCupManager.MyRank == 1);
        }
        else
        {
            flow.Stage.Until(FirebaseRanking.CheckRanking());
            StarLeagueManager.Update();
            StarLeagueManager.CollectStars(1000);
            StarLeagueManager.Update();
        }
        SetTime(monday.AddDays(4));
        PremiumPassManager.GetReward([.. PremiumPassManager.OwingSeasons.SelectMany(season => season.ClaimableRewards)]);
        int coins = Coins;
        Backend.Faults[service] = Fault.Failing;
        if (!isCup) PlayerState.Forget(); // else the game would still know the last places in the player's group
        Assert.Equal(1, Visit(nameof(ErrorPopup)));
        Assert.Equal(0, Visit(nameof(ErrorPopup)));
        Backend.Faults.Mend();
        Assert.Equal(1, Visit(nameof(LeagueRewardPopup)));
        Assert.Equal(coins + (isCup ? 300 : 500), Coins);

        // Visits the lobby and closes all popups except the league's table. Returns how often the given popup has come.
        int Visit(string card)
        {
            int count = 0;
            string? last = null;
            PageManager.Change(nameof(MainPage), WayOn.Main);
            for (int i = 0; i < 200; i++)
            {
                flow.Stage.Seconds(0.1);
                if (Popup != last && Popup == card) count++;
                last = Popup;
                if (PopupManager.IsChanging || ScreenMultiLock.IsLock || PopupManager.CurrentPopup is null or LeaguePopup) continue;
                Gallery.LeaveCard(flow.Stage);
            }
            return count;
        }
    }

    /// <summary>The last race began a day or a week ago, and the services' answer about the next race is slow.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(24 * 7)]
    public void The_invitation_after_a_race_follows_nobody_into_a_level(int hours)
    {
        Backend.Clock.Set(monday);
        SetLevel(40);
        Login(); // not by the lobby, which might show the race at the same time
        Stage.Until(TolvarRaceHelper.JoinAsync());
        SetTime(Backend.Clock.UtcNow.AddHours(hours));
        var race = Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true))!;
        Assert.Equal((LeaderBoardState.Finished, false), (race.State, race.HasReward));
        Backend.Faults.SlowSeconds = 1;
        if (race.IsJoinAble)
        {
            TolvarRaceHelper.ShowAsync(race).Forget();
            Stage.Until(() => Popup == nameof(TolvarRaceProgressPopup) && !PopupManager.IsChanging);
            Backend.Faults["race"] = Fault.Slow;
        }
        else
        {
            Backend.Faults["race"] = Fault.Slow;
            TolvarRaceHelper.ShowInLobby().Forget();
        }
        Stage.Until(() =>
        {
            Assert.True(Popup != null || PopupManager.IsChanging || ScreenLock.IsLock);
            return Popup == nameof(TolvarRaceEnterPopup);
        });
    }

    /// <summary>A developer can begin each contest with a single button on the cheat pad.</summary>
    [Fact]
    public void Developers_jump_into_every_contest()
    {
        var flow = Begin(cleared: 3);
        Press("Medal Rush", "Activate Medal Rush : Silver");
        Assert.Equal((true, 2), (MedalRushManager.CanPlayEvent(), MedalRushManager.MedalRushCount));
        Press("Star League", "Next Monday");
        Assert.True(StarLeagueManager.CanShow);
        Press("Golden Cup", "Begin");
        flow.Stage.Until(() => GoldenCupManager.CanParticipate);

        void Press(string caller, string label)
        {
            CheatPadManager.GetCheatInfos().Single(cheat => cheat.Caller.Equals(caller) && cheat.ButtonName == label).Pressed();
            flow.Stage.Until(() => GameFlow.Page != null && !PageManager.IsChanging);
            flow.Stage.Seconds(1);
        }
    }
}
