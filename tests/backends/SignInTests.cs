using QarthPlatform.Trovan;
using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Backends.Tests;

/// <summary>Signing in with a social account, and signing out again.</summary>
public sealed class SignInTests : TwoComputers
{
    [Fact]
    public void A_player_who_quits_before_choosing_a_game_signs_in_anew()
    {
        SignIn();
        Use(Second);
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            asked.Add(default);
            return new TaskCompletionSource<Choice>().Task;
        }));
        Play(toLevel: 5, Second);
        KaironHelper.SocialLogin(Network.GOOGLE).Forget();
        Stage.Until(() => asked.Count > 0);
        Kill();
        StartWithoutPages();
        bool isAsked = false;
        App.Browse = page =>
        {
            isAsked = true;
            ChooseIn(page, "oleh");
        };
        Assert.Equal(LoginResult.Success, SignIn());
        Assert.True(isAsked);
    }

    [Fact]
    public void Players_find_their_own_game_and_nobody_elses()
    {
        // The sample person "yui" has reached level 112 elsewhere. Nobody else gets into her account by knowing its id.
        App.Browse = page => ChooseIn(page, "yui");
        answer = Choice.SelectServer;
        Preferences.SetText("WHATEVER_A_FEATURE_KEEPS", "of somebody else");
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn(Network.FACEBOOK));
        Assert.Equal((112, false), (Game.Level, Preferences.Has("WHATEVER_A_FEATURE_KEEPS")));
        string yui = KaironHelper.UserId!;

        Use(Second);
        App.Browse = page => ChooseIn(page, "marisol");
        SignIn(Network.FACEBOOK);
        Play(5, First);
        Credentials.Write("FB_LB_INFO", new { token = "guessed", userId = "yui" });
        StartWithoutPages();
        Assert.Equal((5, 112, Network.NONE), (Game.Level, OnServer(yui).Item1, KaironHelper.LoggedInType));
        Assert.NotEqual(yui, KaironHelper.UserId);
    }

    /// <summary>The cloud save has failed during play. It works again just when somebody else signs in to a game of their own.</summary>
    [Theory]
    [InlineData("sync", Fault.Failing)]
    [InlineData("", Fault.Cut)]
    public void The_last_levels_before_a_sign_out_are_not_lost(string service, Fault fault)
    {
        SignIn();
        Play(11, First);
        Use(Second);
        App.Browse = page => ChooseIn(page, "oleh");
        Play(20, Second);
        SignIn();
        Use(First);
        Backend.Faults[service] = fault;
        Play(16, First);
        Stage.Seconds(40);
        Backend.Faults.Mend();
        KaironHelper.SocialLogout();
        answer = Choice.SelectServer;
        SignIn();
        Assert.Equal(At(20, Second), Game);
        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "marisol");
        SignIn();
        Assert.Equal(At(16, First), Game);
    }

    /// <summary>The saves of the two accounts differ only in the ball in use, so the player isn't asked to choose.</summary>
    [Fact]
    public void A_ball_stays_chosen_where_a_sign_in_leads_to_another_account()
    {
        Choose(1);
        SignIn();
        Use(Second);
        Choose(0);
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
        StartWithoutPages();
        Assert.Equal(Root.Data.starQuest.quests[0].spriteName, BallSkins.InUse);
        Assert.Empty(asked);

        void Choose(int ball)
        {
            foreach (var quest in Root.Data.starQuest.quests.Take(2)) BallSkins.Give(quest);
            BallSkins.Use(Root.Data.starQuest.quests[ball]);
            Stage.Until(MirraneHelper.SendLast());
        }
    }

    /// <summary>The player has to be asked: in the other account, the team and the places in leagues would be lost.</summary>
    [Fact]
    public void Nobody_gets_into_another_account_unasked_whose_game_has_other_stars()
    {
        SignInWith(3, 1);
        Use(Second);
        string user = KaironHelper.UserId!;
        SignInWith(1, 3);
        Assert.Equal([(11, 11)], asked);
        Assert.Equal(user, KaironHelper.UserId);

        void SignInWith(params int[] stars)
        {
            Play(11, First);
            Root.Data.pack.SetStars([.. stars, .. Root.Data.pack.GetStars().Skip(stars.Length)]);
            SignIn();
        }
    }

    /// <summary>The account is the same, so there's nothing to choose.</summary>
    [Fact]
    public void Players_who_sign_out_play_on_and_sign_in_again_unasked()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Daily7RewardManager.IsResting = true;
        Start();
        Tap("btnSetting", "btnSignOut", "btnSignOut", "btnOk", "btnClose");
        Assert.Equal((user, false), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn));
        Play(12, First);
        Tap("btnSetting", "btnSave");
        Tap("btnGoogle", "btnOk");
        Assert.Equal((user, true, At(12, First)), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn, OnServer(user)));
        Assert.Empty(asked);
    }

    /// <summary>Both networks lead to the same account. In each case, a different step of the second sign-in goes wrong.</summary>
    [Theory]
    [InlineData(5), InlineData(6), InlineData(7), InlineData(8), InlineData(9), InlineData(10)]
    public void A_player_who_has_signed_out_goes_on_with_another_network(int step)
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        KaironHelper.SocialLogout();
        Backend.Faults["sync"] = Fault.Cut;
        Play(12, First);
        Backend.Faults.Mend();
        bool isKilled = step % 3 == 0;
        Backend.Faults.Begin(step, step % 2 == 0 ? Fault.Cut : Fault.Lost);
        var going = KaironHelper.SocialLogin(Network.FACEBOOK);
        Stage.Until(() => going.IsCompleted || isKilled && Backend.Faults[""] != Fault.None);
        if (isKilled) Kill();
        else Settle();
        Backend.Faults.Mend();
        StartWithoutPages();
        foreach (var network in (Network[])[Network.FACEBOOK, Network.GOOGLE])
        {
            if (KaironHelper.IsSocialLoggedIn) KaironHelper.SocialLogout();
            Assert.Equal(LoginResult.Success, SignIn(network));
            Assert.Equal((user, At(12, First), At(12, First)), (KaironHelper.UserId, Game, OnServer(user)));
        }
        Assert.Empty(asked);
    }

    /// <summary>
    /// The game is killed before the last change of accounts is on the disk. So the player goes on with the previous account, and with its
    /// save. The player had signed in to that account, or had got it as a new one because the services refused an older one.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_previous_account_stays_if_the_game_is_killed_during_a_change(bool wasRefused)
    {
        answer = Choice.SelectServer;
        App.Browse = page => ChooseIn(page, "yui");
        SignIn();
        string yui = KaironHelper.UserId!;
        KaironHelper.SocialLogout();
        if (wasRefused)
        {
            StartWithoutPages();
            Credentials.Write("KAIRON_LOGIN_INFO", new { userId = yui, password = "not the right one" });
            StartWithoutPages();
            Play(5, First);
        }
        else App.Browse = page => ChooseIn(page, "layla");
        Preferences.Flush();
        byte[] disk = File.ReadAllBytes(Path.Combine(Folders.Data, "preferences"));
        string user = KaironHelper.UserId!;
        KaironHelper.SocialLogin(Network.GOOGLE).Forget();
        Stage.Until(() => KaironHelper.UserId != user);
        Kill(disk);
        StartWithoutPages();
        Assert.Equal((user, wasRefused ? 5 : 112, 112), (KaironHelper.UserId, Game.Level, OnServer(yui).Item1));
    }

    /// <summary>
    /// The player keeps the team and the places in leagues until a save is chosen, and then has those of the account with which the game
    /// goes on. The other account is deleted if no computer has it any more.
    /// </summary>
    [Theory]
    [InlineData(Choice.None)]
    [InlineData(Choice.SelectClient)]
    [InlineData(Choice.SelectServer)]
    public void Players_with_two_accounts_keep_their_places(Choice choice)
    {
        Play(40, First);
        string mine = KaironHelper.UserId!;
        var bob = TeamMate.Begin(Backend, "Bob");
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("Anna")));
        Assert.Equal(DBErrorCode.None, Stage.Until(TeamDBController.Instance.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false)));
        string team = TeamDBController.Instance.TeamData.UId;
        Assert.Equal(DBErrorCode.None, Stage.Until(bob.JoinTeamAsync(team, "")));
        string[] before = PlacesOf(mine);
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            Assert.Equal(before, PlacesOf(mine));
            return Task.FromResult(choice);
        }));
        App.Browse = page => ChooseIn(page, "yui");
        SignIn();
        bool isGone = choice == Choice.SelectServer;
        Assert.Equal((isGone, isGone ? TeamRank.Leader : TeamRank.Member),
            (KaironHelper.UserId != mine, Backend.InTurn(() => Backend.Get<Teams>().RankIn(team, "Bob"))));
        Assert.Equal(isGone ? [] : before, PlacesOf(mine));
        Assert.Equal(choice == Choice.None ? 2 : 1, Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").All.Count));
        bob.Forget();

        string[] PlacesOf(string user) => Backend.InTurn(() => Backend.Store.Rows(
            "SELECT kind FROM record WHERE kind IN ('leaderboard player', 'team member', 'game') AND key = $1",
            row => row.GetString(0), user).ToArray());
    }

    /// <summary>A player who is told that the sign-in didn't work mustn't be signed in.</summary>
    [Fact]
    public void A_player_who_cannot_be_synced_is_signed_out_again()
    {
        Play(11, First);
        DatasyncPopup.Open().Forget();
        Stage.Seconds(1);
        Backend.Faults["sync"] = Fault.Failing;
        Stage.Tap("btnGoogle");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignErrorPopup && !PopupManager.IsChanging);
        Assert.False(KaironHelper.IsSocialLoggedIn);
        Backend.Faults.Mend();
        Stage.Tap("btnAgain");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignResultPopup && !PopupManager.IsChanging);
        Assert.Equal((At(11, First), true), (Game, KaironHelper.IsSocialLoggedIn));
    }

    /// <summary>It isn't an error if the player closes the choice between two saves: this leads back to where the sign-in began.</summary>
    [Fact]
    public void Closing_the_choice_leads_back_to_the_sign_in()
    {
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Play(11, First);
        Start();
        DatasyncPopup.Open().Forget();
        Tap("btnGoogle", "btnClose");
        Assert.Equal((nameof(DatasyncPopup), false), (GameFlow.Popup, KaironHelper.IsSocialLoggedIn));
        Tap("btnGoogle", "btnServer", "btnConfirm", "btnOk");
        Assert.Equal(112, Game.Level);
    }

    /// <summary>
    /// The player cancels when the request to link the account is already on its way. The services link it all the same. The player is told
    /// so; if the services' answer is lost, only at the next try.
    /// </summary>
    [Theory]
    [InlineData(Fault.Slow)]
    [InlineData(Fault.Lost)]
    public void It_is_too_late_to_cancel_while_an_account_is_being_linked(Fault fault)
    {
        Play(11, First);
        DatasyncPopup.Open().Forget();
        Stage.Until(() => IsQuiet);
        const int link = 5; // the four requests before it are for the choice, the token, the name and the account
        Backend.Faults.Begin(link, fault);
        Stage.Tap("btnGoogle");
        Stage.Until(() => Backend.Faults[""] == fault);
        Stage.Tap(Stage.Find("btnCancel").WorldCenter);
        Backend.Faults.Mend();
        Stage.Until(() => IsQuiet && GameFlow.Popup != nameof(DatasyncPopup));
        if (fault == Fault.Lost) Tap("btnAgain");
        Tap("btnOk");
        Assert.True(KaironHelper.IsSocialLoggedIn);
    }

    [Fact]
    public void Escape_leads_from_the_wait_for_the_browser_back_to_the_sign_in()
    {
        App.Browse = _ => { };
        Start();
        DatasyncPopup.Open().Forget();
        Tap("btnGoogle");
        Stage.Seconds(1);
        Stage.Press(Key.Escape);
        Stage.Seconds(1);
        Assert.Equal(nameof(DatasyncPopup), GameFlow.Popup);
        Stage.Find("btnGoogle");
        Stage.Press(Key.Escape);
        Stage.Seconds(1);
        Assert.Null(GameFlow.Popup);
    }

    /// <summary>
    /// The other account has a team and places in leagues, and this computer's account has none. So the player goes on with the other one.
    /// </summary>
    [Fact]
    public void A_player_goes_on_unasked_in_another_account_with_the_same_game()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        Play(11, First);
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
        Assert.Equal((user, At(11, First)), (KaironHelper.UserId, Game));
        Assert.Empty(asked);
    }

    [Fact]
    public void Signing_in_while_the_game_logs_in_only_takes_longer()
    {
        BeginRun();
        ServerTime.Instance.Set(Clock.UtcNow);
        (Backend.Faults.SlowSeconds, Backend.Faults["login"]) = (0.5, Fault.Slow);
        KaironHelper.InitAsync().Forget();
        Assert.Equal(LoginResult.Success, SignIn());
    }

    [Theory]
    [InlineData("", LoginResult.NativeLoginFail)]
    [InlineData("minjun", LoginResult.NativeLoginFail)]
    [InlineData("tobi", LoginResult.NativeLoginFail)]
    public void The_game_goes_on_after_a_failed_sign_in(string person, LoginResult result)
    {
        App.Browse = page => ChooseIn(page, person);
        Play(5, First);
        var cancel = new CancellationTokenSource();
        var login = KaironHelper.SocialLogin(Network.GOOGLE, cancel.Token);
        Stage.Seconds(1);
        if (person == "tobi") cancel.Cancel();
        Assert.Equal(result, Stage.Until(login));
        Assert.Equal((At(5, First), true), (Game, KaironHelper.IsReadyToSocialLogin));
    }

    [Fact]
    public void The_sign_out_popup_shows_who_is_signed_in()
    {
        SignIn();
        DatasyncSignOutPopup.Open().Forget();
        Stage.Seconds(1);
        string[] texts = [.. World.All<Label>().Select(label => label.Text)];
        Assert.Contains("Marisol Vega", texts);
        Assert.Contains("marisol@example.com", texts);
    }

    /// <summary>The player has signed out on this computer, and played on at the other one.</summary>
    [Theory]
    [InlineData("btnDevice", 11)]
    [InlineData("btnServer", 20)]
    public void A_player_who_returns_to_an_account_chooses_the_game(string game, int level)
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Play(11, First);
        Start();
        Tap("btnSetting", "btnSave", "btnGoogle", "btnOk", "btnSignOut", "btnSignOut", "btnOk");
        PlayElsewhere(20);
        Tap("btnSave", "btnGoogle", game, "btnConfirm", "btnOk");
        Assert.Equal((level, true), (Game.Level, KaironHelper.IsSocialLoggedIn));
    }

    /// <summary>The services answer so late that the player has left the popup already.</summary>
    [Fact]
    public void A_player_can_leave_the_sign_in_early_and_is_not_signed_in()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Play(11, First);
        Start();
        (Backend.Faults.SlowSeconds, Backend.Faults["login"]) = (3, Fault.Slow);
        Tap("btnSetting", "btnSave", "btnGoogle");
        Stage.Seconds(1);
        Stage.Press(Key.Escape);
        Stage.Press(Key.Escape);
        Tap("btnClose");
        Settle();
        Stage.Seconds(1);
        Assert.Equal((nameof(MainPage), false), (GameFlow.Page, KaironHelper.IsSocialLoggedIn));
    }

    /// <summary>The answer to the first sign-in comes only after the player has signed in a second time.</summary>
    [Fact]
    public void Leaving_a_slow_sign_in_does_not_spoil_the_next_one()
    {
        Play(11, First);
        Start();
        Backend.Faults["login"] = Fault.Slow;
        Tap("btnSetting", "btnSave", "btnGoogle");
        Stage.Until(() => KaironHelper.GetLoginBridge(Network.GOOGLE)!.IsLoggedIn);
        Stage.Seconds(0.5);
        Stage.Press(Key.Escape);
        Stage.Seconds(0.5);
        Stage.Press(Key.Escape);
        Backend.Faults.Mend();
        Tap("btnSave", "btnGoogle", "btnOk");
        Settle();
        Stage.Seconds(1);
        StartWithoutPages();
        Assert.True(KaironHelper.IsSocialLoggedIn);
    }

    /// <summary>The save of the other account comes when the player is already back in the settings.</summary>
    [Fact]
    public void Nobody_is_asked_to_choose_a_game_after_leaving_a_slow_sign_in()
    {
        LeaveSlowSignIn();
        Settle();
        Stage.Seconds(1);
        Assert.Equal((nameof(LevelSettingPopup), false), (GameFlow.Popup, KaironHelper.IsSocialLoggedIn));
    }

    [Fact]
    public void Another_sign_in_after_leaving_a_slow_one_asks_for_neither_game()
    {
        LeaveSlowSignIn();
        App.Browse = page => ChooseIn(page, "marisol");
        Tap("btnSave", "btnFacebook");
        Stage.Until(() => GameFlow.Popup is nameof(DatasyncSignResultPopup) or nameof(DatasyncSelectDataPopup)
            or nameof(DatasyncSignErrorPopup));
        Assert.Equal((nameof(DatasyncSignResultPopup), Network.FACEBOOK), (GameFlow.Popup, KaironHelper.LoggedInType));
    }

    /// <summary>The save of the player's other account is still being loaded.</summary>
    [Fact]
    public void A_sign_in_can_begin_as_soon_as_a_slow_one_is_given_up()
    {
        BeginSlowSignIn();
        Stage.Press(Key.Escape);
        Stage.Seconds(0.5);
        bool hasBrowser = false;
        App.Browse = _ => hasBrowser = true;
        Stage.Tap("btnFacebook");
        Stage.Seconds(0.5);
        Assert.True(hasBrowser);
    }

    /// <summary>Signs in to an account with another save, and closes the popups before that save is loaded.</summary>
    void LeaveSlowSignIn()
    {
        BeginSlowSignIn();
        Stage.Press(Key.Escape);
        Stage.Seconds(0.5);
        Stage.Press(Key.Escape);
    }

    void BeginSlowSignIn()
    {
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        App.Browse = page => ChooseIn(page, "yui");
        Play(11, First);
        Start();
        (Backend.Faults.SlowSeconds, Backend.Faults["sync"]) = (3, Fault.Slow);
        Tap("btnSetting", "btnSave", "btnGoogle");
        Stage.Until(() => KaironHelper.CurrentState == LoginState.DuplicateLogin);
        Stage.Seconds(0.5);
    }

    /// <summary>
    /// The game has lost the player's sign-in, so a new one is needed. A player who cancels it isn't told that the account still exists.
    /// </summary>
    [Theory]
    [InlineData(true, nameof(LevelSettingPopup))]
    [InlineData(false, nameof(LastWordPopup))]
    public void Deleting_an_account_needs_a_new_sign_in(bool givesUp, string card)
    {
        Play(11, First);
        SignIn();
        Start();
        KaironHelper.GetLoginBridge(Network.GOOGLE)!.Logout();
        App.Browse = page =>
        {
            if (givesUp) return;
            ChooseIn(page, "marisol");
            SpinWait.SpinUntil(() => !Stage.IsOthersTurn());
            Backend.Faults["signin"] = Fault.Cut;
        };
        Tap("btnSetting", "btnDeleteAccount");
        Stage.Tap("dataNotice");
        Stage.Tap("subscribeNotice");
        Tap("btnAgree");
        Stage.Type("DELETE");
        Tap("btnDelete");
        if (givesUp) Tap("btnCancel");
        Stage.Until(() => IsQuiet && GameFlow.Popup != nameof(DatasyncPopup));
        Assert.Equal((card, true), (GameFlow.Popup, KaironHelper.IsReady));
    }

    /// <summary>A Linux desktop can have a program that opens addresses, but no browser.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Without_a_browser_the_player_gets_the_pages_address(int exitCode)
    {
        if (!OperatingSystem.IsLinux()) return;
        string path = Environment.GetEnvironmentVariable("PATH")!, opener = Path.Combine(Folders.Data, "xdg-open"), done = $"{opener}.done";
        File.WriteAllText(opener, $"#!/bin/sh\necho > '{done}'\nexit {exitCode}\n");
        File.SetUnixFileMode(opener, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        Environment.SetEnvironmentVariable("PATH", Folders.Data);
        App.Browse = LinuxBrowser.Show;
        Keyboard.WriteClipboard("");
        Start();
        DatasyncPopup.Open().Forget();
        Tap("btnGoogle");
        Stage.Until(() => File.Exists(done));
        Environment.SetEnvironmentVariable("PATH", path);
        if (exitCode == 0) Stage.Seconds(1);
        else Stage.Until(() => World.All<MessageBoxAnim>().Any());
        Assert.Equal(exitCode != 0, Keyboard.ReadClipboard().StartsWith($"{Backend.Address}signin/google"));
    }

    [Fact]
    public void An_unlinked_social_account_begins_anew_elsewhere()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Assert.True(Stage.Until(KaironHelper.DisconnectSocialLogin()));
        StartWithoutPages();
        Assert.Equal((At(11, First), user, false), (Game, KaironHelper.UserId, KaironHelper.IsSocialLoggedIn));
        Use(Second);
        Assert.Equal(LoginResult.Success, SignIn());
        Assert.Equal(1, Game.Level);
    }

    [Fact]
    public void A_purchase_in_the_lobby_brings_an_offer_to_save_the_game()
    {
        var flow = new GameFlow(cleared: 5);
        flow.Stage.Until(() => KaironHelper.IsReady);
        flow.Tap(nameof(IconStarterKit));
        flow.Await(nameof(StarterKitPopup));
        flow.Stage.Seconds(0.5);
        flow.Tap("btnBuy");
        flow.Await(nameof(DatasyncPopup));
        flow.Tap("btnClose");
        flow.Await(null);
        flow.Stage.Seconds(1);
        Assert.Null(GameFlow.Popup);
    }

    /// <summary>The settings can also be opened on the pages of events, which the other save may not have reached yet.</summary>
    [Fact]
    public void A_sign_in_away_from_the_lobby_leads_back_to_it()
    {
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Play(40, First);
        Start();
        PageManager.Change(nameof(EventLevelPage), GAME_MODE.NORMAL);
        Tap("btnPause", "btnSave", "btnGoogle", "btnServer", "btnConfirm", "btnOk", "btnClose");
        Assert.Equal((nameof(MainPage), "LEVEL-112"), (GameFlow.Page, GameFlow.NextLevel));
        Settle();
        Assert.NotEqual(-1, GoldenCupManager.GetSeasonNumber());
        Assert.Equal(111, Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players))!.Single(row => row.IsMine).Score);
    }
}
