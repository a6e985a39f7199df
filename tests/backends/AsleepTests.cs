using System.Net.Http.Json;
using System.Numerics;
using Microsoft.AspNetCore.Http;
using QarthModule.ExchangeReward;
using Choice = Zephra.ResolveDataConflictResult;

namespace Zephra.Backends.Tests;

/// <summary>The game stays open on the first computer while the player goes on at the second one.</summary>
public sealed class AsleepTests : TwoComputers
{
    static readonly DateTime monday = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);

    public AsleepTests()
    {
        SetTime(monday);
        Startup.Register();
        UserNickNameManager.keptName.Value = "Mika";
        Play(41, First);
        SignIn();
        answer = Choice.SelectServer;
    }

    static string Me => KaironHelper.UserId!;

    /// <summary>The other computer has taken this save over, and has cleared some levels or bought something.</summary>
    void GoOnElsewhere(int levels = 8, Action<UserGameData>? change = null, string? account = null, Purchase? bought = null) =>
        Backend.InTurn(() =>
        {
            var records = MirraneHelper.DeserializeWithDataObjects(new Shelf<Sync.Game>(Backend.Store, "game").Find(Me)!.Records);
            var game = (UserGameData)records["gamedata"];
            game.lastLevelIndex += levels;
            change?.Invoke(game);
            if (bought != null)
                foreach (var record in records.Values) record.Add(bought);
            Backend.Get<Sync>().Put(account ?? Me, "elsewhere",
                records.ToDictionary(record => record.Key, record => record.Value.ToJsonStr()), DateTime.UtcNow);
        });

    /// <summary>Links the player's social account to another account.</summary>
    void SignInElsewhere(string account)
    {
        var google = KaironHelper.GetLoginBridge(LoginBridge.TYPE.GOOGLE)!;
        using var client = new HttpClient { BaseAddress = Backend.Address };
        client.DefaultRequestHeaders.Add("apiKey", Backend.Sessions.Open(account));
        Assert.True(client.PostAsJsonAsync("/login/LinkSocialId", new
        {
            socialType = google.TypeName, socialId = google.UniqueId, previousId = Me, token = google.GetAccessToken(),
        }).Result.IsSuccessStatusCode);
    }

    /// <summary>The player comes back after some minutes, and moves the mouse.</summary>
    void ComeBack()
    {
        Stage.Seconds(120);
        Pointer.Move(new(300, 300 + (float)Clock.SinceStart));
        Stage.Seconds(3);
        Settle();
    }

    TolvarRaceData Race => Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true))!;

    void Join(int levels)
    {
        _ = Race;
        Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
        for (int i = 0; i < levels; i++) Stage.Until(TolvarRaceHelper.SubmitAsync());
        Stage.Seconds(3);
        Settle();
    }

    void PlayElsewhere(string path, string season)
    {
        var http = new DefaultHttpContext();
        http.Request.Headers["apiKey"] = Backend.Sessions.Open(Me);
        http.Request.Body = new MemoryStream(System.Text.Encoding.UTF8.GetBytes(
            Json.Compact.Write(new { deviceId = "elsewhere", rankingId = season, tier = "1", name = "Mika", score = 2 })));
        Assert.True(Backend.Get<Race>().Serve(path, http).Result);
    }

    [Fact]
    public void Rewards_come_into_the_game_that_goes_on()
    {
        Join(levels: 15);
        GoOnElsewhere();
        SetTime(monday.AddDays(1.5));
        Backend.InTurn(() => Backend.Get<RewardExchange>().Give(new(Me, "goldencup", [new("coin", 300)])));
        int coins = Coins;
        ComeBack();
        Assert.Equal([(41, 49)], asked);
        Assert.True(Stage.Until(TolvarRaceHelper.ConfirmAsync(Race.LeaderboardData)));
        Assert.True(Stage.Until(ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(_ => Task.CompletedTask,
            COFFREY_WHERE.event_goldencup)));
        Stage.Seconds(10);
        Assert.Equal((49, coins + 500 + 300, 1), (Root.Data.gameData.LevelNumber, Coins, asked.Count));
    }

    /// <summary>
    /// The player claims a prize before choosing a save, as in a popup that was open while the computer slept. Or the game claims it by
    /// itself while the player is still away, as when a golden cup ends.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_reward_waits_for_the_choice_of_a_game(bool isBack)
    {
        Join(levels: 15);
        SetTime(monday.AddDays(1.5));
        var race = Race;
        GoOnElsewhere();
        var chosen = new TaskCompletionSource<Choice>();
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) => chosen.Task));
        if (isBack) ComeBack();
        else Stage.Seconds(120);
        int coins = Coins;
        Assert.False(Stage.Until(TolvarRaceHelper.ConfirmAsync(race.LeaderboardData)));
        chosen.SetResult(Choice.SelectServer);
        if (!isBack) ComeBack();
        Stage.Seconds(3);
        Settle();
        Assert.True(Stage.Until(TolvarRaceHelper.ConfirmAsync(Race.LeaderboardData)));
        Assert.Equal((49, coins + 500), (Root.Data.gameData.LevelNumber, Coins));
    }

    /// <summary>The first of two prizes is still shown when the player goes to the other computer.</summary>
    [Fact]
    public void The_next_reward_waits_for_the_choice_too()
    {
        for (int i = 0; i < 2; i++)
            Backend.InTurn(() => Backend.Get<RewardExchange>().Give(new(Me, "goldencup", [new("coin", 300)])));
        var chosen = new TaskCompletionSource<Choice>();
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) => chosen.Task));
        TaskCompletionSource closed = new();
        int coins = Coins;
        var fetching = ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(_ => closed.Task, COFFREY_WHERE.event_goldencup);
        Stage.Until(() => Coins > coins);
        Settle();
        GoOnElsewhere();
        ComeBack();
        closed.SetResult();
        Assert.False(Stage.Until(fetching));
        Assert.Equal(coins + 300, Coins);
    }

    /// <summary>
    /// At the other computer, the player has only looked at the game. Here, a prize is shown, which the player claims right after coming
    /// back.
    /// </summary>
    [Fact]
    public void A_mere_look_at_the_other_computer_delays_no_reward_and_brings_no_question()
    {
        OpenLobby();
        Join(levels: 15);
        SetTime(monday.AddDays(1.5));
        TolvarRaceHelper.EnterTolvarRaceAsync().Forget();
        Stage.Until(() => Popup == nameof(TolvarRaceRewardPopup));
        Stage.Seconds(3);
        int coins = Coins;
        GoOnElsewhere(levels: 0);
        Stage.Seconds(120);
        Stage.Press(Key.Escape);
        Stage.Seconds(2);
        Assert.Equal(coins + 500, Coins);
        Stage.Until(() => Popup != nameof(TolvarRaceRewardPopup) && IsQuiet);
        while (Popup is { } popup)
        {
            Assert.NotEqual(nameof(DatasyncSelectDataPopup), popup);
            Gallery.LeaveCard(Stage);
            Stage.Seconds(1);
        }
        Stage.Seconds(3);
        Settle();
        Assert.Equal((null, coins + 500), (Popup, OnServer(Me).Item3));
    }

    /// <summary>A computer that has just woken has no network for some seconds.</summary>
    [Fact]
    public void A_reward_waits_for_the_choice_even_if_the_network_comes_late()
    {
        Join(levels: 15);
        GoOnElsewhere();
        SetTime(monday.AddDays(1.5));
        int coins = Coins;
        Backend.Faults[""] = Fault.Cut;
        ComeBack();
        Backend.Faults.Mend();
        Assert.False(Stage.Until(TolvarRaceHelper.ConfirmAsync(Race.LeaderboardData)));
        Stage.Seconds(3);
        Settle();
        Assert.True(Stage.Until(TolvarRaceHelper.ConfirmAsync(Race.LeaderboardData)));
        Assert.Equal((49, coins + 500, 1), (Root.Data.gameData.LevelNumber, Coins, asked.Count));
    }

    /// <summary>The question was open while the player went on elsewhere. It's answered before the network is back.</summary>
    [Fact]
    public void A_reward_waits_if_the_player_has_taken_an_older_game_without_a_network()
    {
        Join(levels: 15);
        SetTime(monday.AddDays(1.5));
        var race = Race;
        GoOnElsewhere();
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            if (asked.Count == 0) GoOnElsewhere();
            Backend.Faults[""] = asked.Count == 0 ? Fault.Cut : Fault.None;
            asked.Add(default);
            return Task.FromResult(Choice.SelectServer);
        }));
        ComeBack();
        Backend.Faults.Mend();
        Assert.False(Stage.Until(TolvarRaceHelper.ConfirmAsync(race.LeaderboardData)));
    }

    [Fact]
    public void Quitting_soon_after_a_failed_sync_saves_the_last_level_in_the_cloud()
    {
        Backend.Faults["sync"] = Fault.Failing;
        ComeBack();
        Backend.Faults.Mend();
        Play(42, First);
        Stage.Until(MirraneHelper.SendLast());
        Assert.Equal(42, OnServer(Me).Item1);
    }

    /// <summary>The services haven't heard yet that the player goes on here, and refuse the first upload.</summary>
    [Fact]
    public void Quitting_soon_after_taking_the_other_game_saves_the_last_level_in_the_cloud()
    {
        Backend.InTurn(() =>
        {
            var game = new Shelf<Sync.Game>(Backend.Store, "game").Find(Me)!;
            Backend.Get<Sync>().Put(Me, "elsewhere", game.Records, DateTime.UtcNow, game.Stamp);
        });
        Root.Data.gameData.MoveOn(41);
        Stage.Until(MirraneHelper.SendLast());
        Assert.Equal(42, OnServer(Me).Item1);
    }

    /// <summary>On the other computer, the player has seen the race's end, has joined another race, and has cleared two levels.</summary>
    [Fact]
    public void The_last_races_levels_do_not_count_in_the_next_one()
    {
        Join(levels: 12);
        SetTime(monday.AddDays(1.5));
        string season = TolvarRaceHelper.CachedRankingDocument!.rankingId!;
        Array.ForEach(["/Confirm", "/Register", "/Submit"], path => PlayElsewhere(path, season));
        _ = Race;
        Stage.Until(TolvarRaceHelper.SubmitAsync());
        Assert.Equal(2, Race.LeaderboardData.Mine?.Score);
    }

    /// <summary>The question stays open while the computer sleeps, and the player goes on at the other one.</summary>
    [Fact]
    public void Answering_an_old_question_deletes_nothing_that_it_did_not_show()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) =>
        {
            asked.Add((device.Level, server.Level));
            if (asked.Count == 1) PlayElsewhere(60);
            return Task.FromResult(asked.Count == 1 ? Choice.SelectClient : Choice.SelectServer);
        }));
        PlayElsewhere(20);
        ComeBack();
        Assert.Equal([(41, 20), (41, 60)], asked);
        Assert.Equal(60, OnServer(Me).Item1);
    }

    [Fact]
    public void A_closed_question_comes_back_the_next_day()
    {
        answer = Choice.None;
        GoOnElsewhere();
        ComeBack();
        ComeBack();
        Assert.Single(asked);
        Stage.Seconds(8 * 3600);
        ComeBack();
        Assert.Equal(2, asked.Count);
    }

    /// <summary>At the other computer, the player has signed in later than here, and has kept the game that was there.</summary>
    [Fact]
    public void Keeping_another_game_elsewhere_brings_a_question_here()
    {
        string other = Backend.InTurn(() => Backend.Get<Login>().Create());
        GoOnElsewhere(account: other);
        SignInElsewhere(other);
        ComeBack();
        Assert.Equal([(41, 49)], asked);
        Assert.Equal((other, 49), (Me, Root.Data.gameData.LevelNumber));
    }

    /// <summary>
    /// The player has kept another game elsewhere, too, but the services don't answer when this computer asks for that game.
    /// </summary>
    [Fact]
    public void A_question_that_could_not_be_asked_comes_at_the_next_start()
    {
        string other = Backend.InTurn(() => Backend.Get<Login>().Create());
        GoOnElsewhere(account: other);
        SignInElsewhere(other);
        int loads = 0; // the first one is refused, as the session has ended
        Server.Fake(call => call.GetType().Name == "LoadDataIfNotEqual" && ++loads == 2 ? null : PassOn(call));
        ComeBack();
        Server.Fake(null);
        Assert.Empty(asked);
        StartWithoutPages();
        Assert.Equal([(41, 49)], asked);
        Assert.Equal((other, 49), (Me, Root.Data.gameData.LevelNumber));
    }

    /// <summary>The game here has a purchase that the other one lacks.</summary>
    [Fact]
    public void A_question_answered_without_a_network_does_not_come_back_at_once()
    {
        Backend.Faults["sync"] = Fault.Cut;
        Assert.True(PurchaseManager.Buy("gems50", "iap"));
        GoOnElsewhere();
        Backend.Faults.Mend();
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            asked.Add(default);
            Backend.Faults["sync"] = Fault.Cut;
            return Task.FromResult(asked.Count < 5 ? Choice.SelectClient : Choice.None);
        }));
        ComeBack();
        Assert.Single(asked);
    }

    /// <summary>The player closes the question, goes on at the other computer, and comes back.</summary>
    [Fact]
    public void A_closed_question_comes_back_when_the_player_has_gone_on_elsewhere()
    {
        answer = Choice.None;
        GoOnElsewhere();
        ComeBack();
        GoOnElsewhere();
        ComeBack();
        Assert.Equal([(41, 49), (41, 57)], asked);
    }

    /// <summary>The question has to wait until nothing else is open.</summary>
    [Fact]
    public void No_question_comes_if_the_player_catches_up_first()
    {
        OpenLobby();
        LevelSettingPopup.Open().Forget();
        GoOnElsewhere(levels: 1);
        ComeBack();
        Assert.True(MirraneHelper.IsChoiceDue);
        Root.Data.gameData.MoveOn(41);
        Gallery.LeaveCard(Stage);
        Stage.Seconds(3);
        Assert.False(MirraneHelper.IsChoiceDue);
        Assert.True(MirraneHelper.IsSyncInitialized);
    }

    /// <summary>At the other computer, a slow line has sent the last levels only after this game has looked for them.</summary>
    [Fact]
    public void What_comes_late_from_the_other_computer_is_not_replaced_without_a_question()
    {
        OpenLobby();
        LevelSettingPopup.Open().Forget();
        GoOnElsewhere(levels: 0);
        ComeBack();
        GoOnElsewhere();
        Gallery.LeaveCard(Stage);
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>Shows the lobby, in which the player is asked by the real popup.</summary>
    void OpenLobby()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Daily7RewardManager.IsResting = MissionPopup.IsExplained = TeamManager.HasShownTutorial = PremiumPassManager.DidShowTutorial = true;
        StarterKitManager.SetShownPopup();
        Start();
        ClosePopups();
    }

    /// <summary>Closes all popups, until there has been none for some seconds.</summary>
    void ClosePopups()
    {
        for (double calm = 0; calm < 5; calm += 0.1)
        {
            Stage.Seconds(0.1);
            if (IsQuiet && Popup == null) continue;
            calm = 0;
            if (IsQuiet) Gallery.LeaveCard(Stage);
        }
    }

    static string? Popup => PopupManager.CurrentPopup?.GetName();

    /// <summary>Waits for the question, and checks that the chosen game goes on.</summary>
    void Choose(string button, string page, int level)
    {
        Stage.Until(() => Popup == nameof(DatasyncSelectDataPopup));
        Tap(button, "btnConfirm");
        Stage.Seconds(3);
        Assert.Equal((page, level), (PageManager.CurrentPage!.GetName(), Root.Data.gameData.LevelNumber));
        Assert.NotEqual(nameof(DatasyncSelectDataPopup), Popup);
    }

    /// <summary>Half a minute is enough to clear a level at the other computer.</summary>
    [Fact]
    public void Half_a_minute_away_is_enough_for_the_question()
    {
        OpenLobby();
        Pointer.Move(new(300, 300));
        Stage.Seconds(2);
        GoOnElsewhere();
        Stage.Seconds(30);
        Tap("btnPlay", "btnPlay");
        Choose("btnServer", nameof(MainPage), 49);
    }

    [Fact]
    public void Coming_back_to_the_keyboard_brings_the_question()
    {
        OpenLobby();
        GoOnElsewhere();
        Stage.Seconds(120);
        Stage.Press(Key.Tab);
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>A computer that has just woken has no network for some seconds. The player has begun a level by then.</summary>
    [Fact]
    public void If_the_network_comes_late_the_question_comes_in_the_level()
    {
        OpenLobby();
        GoOnElsewhere();
        Backend.Faults[""] = Fault.Cut;
        ComeBack();
        Backend.Faults.Mend();
        Tap("btnPlay", "btnPlay");
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>The level's card is open while the player is away. When PLAY is pressed, the question is due already.</summary>
    [Fact]
    public void No_level_begins_behind_the_question()
    {
        OpenLobby();
        Tap("btnPlay");
        GoOnElsewhere();
        ComeBack();
        Tap("btnPlay");
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>The player presses PLAY in the lobby just as the question comes.</summary>
    [Fact]
    public void No_level_of_the_old_game_is_offered_after_the_question()
    {
        OpenLobby();
        GoOnElsewhere();
        Stage.Seconds(120);
        var play = Vector2.Transform(Stage.Find("btnPlay").WorldCenter, View.ToWindow);
        Pointer.Press(play);
        Stage.Until(() => MirraneHelper.IsChoiceDue);
        Pointer.Release(play);
        Choose("btnServer", nameof(MainPage), 49);
        Assert.NotEqual(nameof(ReadyPopup), Popup);
    }

    /// <summary>
    /// If the question waited for the lobby, anything won until then could be lost. If the player keeps this computer's save, the level
    /// goes on.
    /// </summary>
    [Fact]
    public void The_question_comes_even_in_the_middle_of_a_level()
    {
        OpenLobby();
        Tap("btnPlay", "btnPlay");
        Stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        GoOnElsewhere();
        ComeBack();
        Choose("btnDevice", nameof(PlayPage), 41);
        Assert.Equal(GameManager.STATE.CAN_INPUT, GameManager.Instance.State);
        GoOnElsewhere();
        ComeBack();
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>The other game was only looked at. If this one waited for the lobby, an evening of levels wouldn't be saved.</summary>
    [Fact]
    public void Coming_back_to_an_equal_game_in_a_level_resumes_saving_there()
    {
        OpenLobby();
        Tap("btnPlay", "btnPlay");
        GoOnElsewhere(levels: 0);
        ComeBack();
        Goods.Grant("coin", 70, "event_goldencup");
        Stage.Seconds(3);
        Settle();
        Assert.Equal((nameof(PlayPage), Coins), (PageManager.CurrentPage!.GetName(), OnServer(Me).Item3));
    }

    [Fact]
    public void What_was_bought_elsewhere_comes_to_where_the_player_is()
    {
        OpenLobby();
        Tap("Shop");
        Buy("1");
        Assert.Equal(CustomTabType.Shop, TabSwiper.GetTabSwiper(CustomTabSwiperType.MainPage)!.CurrentTab!.TabType);
        Tap("Home");
        Stage.Seconds(1);
        Tap("btnPlay", "btnPlay");
        Stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        Buy("2");
        Assert.Equal(nameof(PlayPage), PageManager.CurrentPage!.GetName());
        Assert.Contains(World.All<Label>(), label => label.Text == "x2");

        void Buy(string number)
        {
            int coins = Coins;
            GoOnElsewhere(levels: 0, bought: new(number, "newstarterkit", new() { ["coin"] = 300, ["hammer"] = 1 }));
            ComeBack();
            Assert.Equal(coins + 300, Coins);
            Assert.Contains(World.All<Label>(), label => string.Concat(label.Text.Where(char.IsDigit)) == $"{Coins}");
        }
    }

    [Theory]
    [InlineData(nameof(AdventureEventPage))]
    [InlineData(nameof(EventLevelPage))]
    [InlineData(nameof(GoldenCupPage))]
    public void Coming_back_to_an_equal_game_keeps_the_page_open(string page)
    {
        OpenLobby();
        PageManager.Change(page);
        ClosePopups();
        GoOnElsewhere(levels: 0, bought: new("1", "newstarterkit", new() { ["hammer"] = 1 }));
        ComeBack();
        Assert.Equal((page, 1, true), (PageManager.CurrentPage!.GetName(), Wallet.GetItemCount("hammer"), MirraneHelper.IsSyncInitialized));
    }

    /// <summary>Two equal saves are joined as soon as the level's card has closed.</summary>
    [Fact]
    public void A_booster_chosen_on_coming_back_is_in_the_level()
    {
        OpenLobby();
        Tap("btnPlay");
        GoOnElsewhere(levels: 0, bought: new("1", "newstarterkit", new() { ["bubbleball"] = 1 }));
        ComeBack();
        Tap("bubbleball", "btnPlay");
        Stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        Assert.Single(GameManager.Instance.Play.Boosters);
        Assert.NotNull(TolvarRaceHelper.Data);
    }

    /// <summary>The player is in the level before the services answer, and shoots as soon as possible.</summary>
    [Fact]
    public void On_a_slow_line_the_question_comes_between_two_shots()
    {
        OpenLobby();
        GoOnElsewhere();
        (Backend.Faults.SlowSeconds, Backend.Faults["sync"]) = (1.5, Fault.Slow);
        Stage.Seconds(120);
        Tap("btnPlay", "btnPlay");
        for (int shots = 0; Popup != nameof(DatasyncSelectDataPopup); shots++)
        {
            Assert.InRange(shots, 0, 3);
            Stage.Until(() => Popup != null || GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
            Stage.Seconds(0.2);
            GameManager.Instance.ShootBall(new(1, 1));
            Stage.Seconds(2);
            GameManager.Instance.StopAllBall();
        }
    }

    /// <summary>The other game has only got further in the weekend's levels, and this one ends in the middle of a level.</summary>
    [Fact]
    public void What_only_the_other_game_has_outlasts_the_end_of_this_one()
    {
        SetTime(monday.AddDays(5));
        OpenLobby();
        Tap("btnPlay", "btnPlay");
        GoOnElsewhere(levels: 0, game =>
            (game.kept![$"ADVENTUREEVENT_STAGEINDEX@{Period.Week()}"], game.kept[$"ADVENTUREEVENT_CLEARCOUNT@{Period.Week()}"]) = (0, 2));
        ComeBack();
        Stage.Until(MirraneHelper.SendLast());
        Kill();
        OpenLobby();
        Assert.Equal(2, CustomAdventureManager.ClearCount);
    }

    /// <summary>The player comes back in the middle of a weekend's level, after clearing two such levels at the other computer.</summary>
    [Fact]
    public void A_weekends_level_counts_together_with_those_of_the_other_game()
    {
        SetTime(monday.AddDays(5));
        OpenLobby();
        PageManager.Change(nameof(AdventureEventPage));
        ClosePopups();
        Tap("btnPlay", "btnPlay");
        Stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        GoOnElsewhere(levels: 0, game => game.kept![$"ADVENTUREEVENT_CLEARCOUNT@{Period.Week()}"] = 2);
        ComeBack();
        Assert.Equal(2, CustomAdventureManager.ClearCount);
        foreach (var block in GameManager.Instance.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        GameManager.Instance.CheckGameState(0);
        Stage.Seconds(3);
        Assert.True(CustomAdventureManager.IsClearStage);
    }

    [Fact]
    public void The_question_also_comes_on_the_weekends_board()
    {
        SetTime(monday.AddDays(5));
        OpenLobby();
        PageManager.Change(nameof(AdventureEventPage));
        ClosePopups();
        GoOnElsewhere();
        ComeBack();
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>This sample person seems to play on at another computer whenever she signs in.</summary>
    [Fact]
    public void A_mere_pause_brings_no_question()
    {
        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "layla");
        answer = Choice.SelectClient;
        SignIn();
        ComeBack();
        ComeBack();
        Assert.Single(asked);
    }

    /// <summary>The player is away twice: first only to look at the game elsewhere, then to play it there.</summary>
    [Fact]
    public void The_question_comes_in_a_level_as_soon_as_the_player_has_played_elsewhere()
    {
        OpenLobby();
        Tap("btnPlay", "btnPlay");
        Stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        GoOnElsewhere(levels: 0);
        ComeBack();
        Assert.Null(Popup);
        GoOnElsewhere();
        ComeBack();
        Choose("btnServer", nameof(MainPage), 49);
    }

    /// <summary>
    /// The player closes the question about the save. Then the account has changed elsewhere, and the player keeps this computer's.
    /// </summary>
    [Fact]
    public void Keeping_this_computers_account_resumes_saving()
    {
        answer = Choice.None;
        string other = Backend.InTurn(() => Backend.Get<Login>().Create());
        GoOnElsewhere(levels: 3, account: other);
        GoOnElsewhere();
        ComeBack();
        SignInElsewhere(other);
        answer = Choice.SelectClient;
        ComeBack();
        Play(50, First);
        ComeBack();
        Assert.Equal(50, OnServer(Me).Item1);
    }

    /// <summary>The game of the account to which the sign-in leads by now can't be read.</summary>
    [Fact]
    public void The_player_is_signed_out_if_the_other_game_cannot_be_read()
    {
        string other = Backend.InTurn(() => Backend.Get<Login>().Create());
        Backend.InTurn(() => Backend.Get<Sync>().Put(other, "elsewhere", new() { ["gamedata"] = "{}" }, DateTime.UtcNow));
        SignInElsewhere(other);
        ComeBack();
        Assert.False(KaironHelper.IsSocialLoggedIn);
    }

    /// <summary>
    /// The sign-in leads to another game, in which the player goes on elsewhere while the question is open. No computer has that game any
    /// more.
    /// </summary>
    [Fact]
    public void Keeping_this_account_deletes_no_levels_of_the_other_one_that_were_not_shown()
    {
        string other = Backend.InTurn(() => Backend.Get<Login>().Create());
        GoOnElsewhere(levels: 3, account: other);
        SignInElsewhere(other);
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) =>
        {
            asked.Add((device.Level, server.Level));
            if (asked.Count == 1) GoOnElsewhere(levels: 19, account: other);
            return Task.FromResult(asked.Count == 1 ? Choice.SelectClient : Choice.SelectServer);
        }));
        ComeBack();
        StartWithoutPages();
        Assert.Equal([(41, 44), (41, 60)], asked);
    }

    /// <summary>One request is lost after the player has chosen the game to which the sign-in leads.</summary>
    [Fact]
    public void One_lost_request_ends_no_sign_in()
    {
        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            (Backend.Faults["sync"], Backend.Faults.Left) = (Fault.Cut, 1);
            return Task.FromResult(Choice.SelectServer);
        }));
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn(LoginBridge.TYPE.FACEBOOK));
        Assert.Equal(112, Root.Data.gameData.LevelNumber);
    }

    /// <summary>
    /// The session has ended, and the request for a new one is lost while the player chooses between two accounts.
    /// </summary>
    [Fact]
    public void A_session_lost_during_the_question_is_renewed()
    {
        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver(async (_, _) =>
        {
            await After.RealSeconds(5);
            return Choice.None;
        }));
        Backend.InTurn(() => Backend.Sessions.EndAll(Me));
        Goods.Grant("coin", 70, "event_goldencup");
        int logins = 0;
        Server.Fake(call => call.GetType().Name == "Login" && ++logins == 1 ? Lose() : PassOn(call));
        SignIn(LoginBridge.TYPE.FACEBOOK);
        Server.Fake(null);
        Stage.Seconds(60);
        ComeBack();
        Assert.Equal(Coins, OnServer(Me).Item3);

        static async Task<object?> Lose()
        {
            await After.RealSeconds(3);
            return null;
        }
    }

    /// <summary>
    /// The network comes late. The player has begun to sign in, and is asked about this account's save just before the sign-in leads to
    /// another one.
    /// </summary>
    [Fact]
    public void The_second_question_shows_the_game_chosen_in_the_first()
    {
        OpenLobby();
        KaironHelper.SocialLogout();
        GoOnElsewhere();
        Backend.Faults["sync"] = Fault.Cut;
        ComeBack();
        string page = "";
        App.Browse = opened => page = opened;
        Tap("btnSetting", "btnSave");
        Stage.Tap("btnFacebook");
        Stage.Seconds(5);
        Backend.Faults.Mend();
        Stage.Until(() => Popup == nameof(DatasyncSelectDataPopup));
        (Backend.Faults.SlowSeconds, Backend.Faults["sync"]) = (0.3, Fault.Slow);
        ChooseIn(page, "yui");
        Stage.Seconds(3);
        Tap("btnServer", "btnConfirm");
        Stage.Seconds(3);
        Assert.Equal(nameof(DatasyncSelectDataPopup), Popup);
        Assert.Contains(World.All<Label>(), label => label.Text == "Lv.49");
    }

    /// <summary>The services don't hear that an account was given up, and the player signs in to the same one twice.</summary>
    [Fact]
    public void An_account_taken_at_the_second_sign_in_is_kept_after_the_next_start()
    {
        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "yui");
        Server.Fake(call => call.GetType().Name == "LeaveId" ? null : PassOn(call));
        foreach (var choice in (Choice[])[Choice.None, Choice.SelectServer])
        {
            answer = choice;
            SignIn(LoginBridge.TYPE.FACEBOOK);
        }
        string yui = Me;
        KaironHelper.SocialLogout();
        StartWithoutPages();
        Assert.Equal(yui, Me);
    }

    /// <summary>
    /// The player has just started the game here. When they come back, the network comes late, and they get something meanwhile.
    /// </summary>
    [Fact]
    public void A_mere_look_elsewhere_brings_no_question_after_progress_here()
    {
        StartWithoutPages();
        GoOnElsewhere(levels: 0);
        Backend.Faults[""] = Fault.Cut;
        ComeBack();
        Goods.Grant("coin", 70, "event_goldencup");
        Stage.Seconds(3);
        Backend.Faults.Mend();
        Stage.Seconds(40);
        ComeBack();
        Assert.Empty(asked);
        Assert.Equal(Coins, OnServer(Me).Item3);
    }

    /// <summary>
    /// The player has only looked elsewhere, begins a level here at once after the start, and clears it before the game can ask the server
    /// again: the line is slow.
    /// </summary>
    [Fact]
    public void A_mere_look_elsewhere_brings_no_question_after_a_quick_start()
    {
        GoOnElsewhere(levels: 0);
        Kill();
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver()); // can't ask before a page is open
        StartWithoutPages(willSync: false);
        MirraneHelper.Sync().Forget();
        Stage.Seconds(3);
        Goods.Grant("coin", 70, "event_goldencup");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            asked.Add(default);
            return Task.FromResult(answer);
        }));
        Stage.Seconds(3);
        Settle();
        Assert.Empty(asked);
        Assert.Equal(Coins, OnServer(Me).Item3);
    }

    /// <summary>The player claims a race's prize without a network, quits, and goes on elsewhere without claiming it there.</summary>
    [Fact]
    public void A_reward_waits_for_the_choice_at_the_next_start()
    {
        OpenLobby();
        Join(levels: 15);
        SetTime(monday.AddDays(1.5));
        var race = Race;
        int coins = Coins;
        Backend.Faults[""] = Fault.Cut;
        Assert.False(Stage.Until(TolvarRaceHelper.ConfirmAsync(race.LeaderboardData)));
        GoOnElsewhere();
        Preferences.Flush();
        Kill();
        Backend.Faults.Mend();
        Start();
        Choose("btnServer", nameof(MainPage), 49);
        ClosePopups();
        _ = Race;
        Stage.Seconds(3);
        Assert.Equal(coins + 500, Coins);
    }

    /// <summary>The services have answered just before the computer fell asleep, and the game reads the answer when it has woken.</summary>
    [Fact]
    public void An_answer_from_before_an_absence_lets_no_reward_in()
    {
        Join(levels: 15);
        SetTime(monday.AddDays(1.5));
        var race = Race;
        int coins = Coins;
        TaskCompletionSource woken = new();
        int loads = 0;
        Server.Fake(call => call.GetType().Name == "LoadDataIfNotEqual" && ++loads == 1 ? Sleep(call) : PassOn(call));
        Stage.Seconds(30);
        Pointer.Move(new(300, 301));
        Stage.Seconds(1);
        GoOnElsewhere();
        Stage.Seconds(120);
        woken.SetResult();
        Pointer.Move(new(300, 302));
        Stage.Seconds(1);
        Stage.Until(TolvarRaceHelper.ConfirmAsync(race.LeaderboardData));
        ComeBack();
        Server.Fake(null);
        Stage.Until(TolvarRaceHelper.ConfirmAsync(Race.LeaderboardData));
        Assert.Equal((49, coins + 500), (Root.Data.gameData.LevelNumber, Coins));

        async Task<object?> Sleep(object call)
        {
            object? answer = await PassOn(call);
            await woken.Task;
            return answer;
        }
    }

    /// <summary>The player goes on elsewhere while the question is open, comes back, closes it, and claims a prize.</summary>
    [Fact]
    public void A_reward_waits_if_the_other_game_has_changed_behind_a_closed_question()
    {
        Join(levels: 15);
        SetTime(monday.AddDays(1.5));
        var race = Race;
        Queue<TaskCompletionSource<Choice>> questions = new([new(), new()]);
        var first = questions.Peek();
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) => questions.Dequeue().Task));
        GoOnElsewhere();
        ComeBack();
        GoOnElsewhere();
        ComeBack();
        first.SetResult(Choice.None);
        Stage.Frames(5);
        Assert.False(Stage.Until(TolvarRaceHelper.ConfirmAsync(race.LeaderboardData)));
    }

    /// <summary>The player has only looked elsewhere, and takes a gift here before the network comes.</summary>
    [Fact]
    public void What_has_ended_here_is_not_brought_back_by_the_other_game()
    {
        Kept<bool> isGiftDue = new("GIFT_DUE");
        isGiftDue.Value = true;
        Stage.Seconds(3);
        Settle();
        GoOnElsewhere(levels: 0);
        Backend.Faults[""] = Fault.Cut;
        ComeBack();
        isGiftDue.Value = false;
        Backend.Faults.Mend();
        Stage.Seconds(40);
        ComeBack();
        Assert.True(MirraneHelper.IsSyncInitialized);
        Assert.False(isGiftDue.Value);
    }
}
