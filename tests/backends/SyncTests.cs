/*
 * Checks which save goes on when the computer and the services differ, and when the player is
 * asked at all. Use switches between two computers, Play makes progress at one of them, and Game
 * and OnServer give the two saves to compare. The resolver returns answer and adds a pair to
 * asked: the level here, then the level on the services. Many tests cut the network so that one
 * computer's progress stays unknown to the other, mend it, and switch computers to bring the saves
 * together. An empty asked at the end is often the point of a test.
 */
using Choice = Zephra.ResolveDataConflictResult;

namespace Zephra.Backends.Tests;

/// <summary>The choice of a save when the computer and the services have different ones.</summary>
public sealed class SyncTests : TwoComputers
{
    [Fact]
    public void A_player_goes_on_at_a_second_computer_and_back()
    {
        Play(11, First);
        Assert.Equal(LoginResult.Success, SignIn());
        string? user = KaironHelper.UserId;

        Use(Second);
        // The second computer starts with a player of its own. Signing in replaces that one with
        // the first computer's player.
        Assert.NotEqual(user, KaironHelper.UserId);
        answer = Choice.SelectServer;
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
        Assert.Equal((user, At(11, First)), (KaironHelper.UserId, Game));
        Play(12, Second);
        StartWithoutPages();
        Assert.Equal((user, At(12, Second)), (KaironHelper.UserId, Game));

        // The first computer doesn't know the second one's save yet, so the player chooses between the two saves, and then plays at both
        // computers without a network.
        Use(First);
        Assert.Equal(At(12, Second), Game);
        // The cut covers both plays, so the services keep level 12, the last save that both
        // computers know.
        Backend.Faults[""] = Fault.Cut;
        Play(13, First);
        Use(Second);
        Play(20, Second);
        Backend.Faults.Mend();
        Use(First);
        // Level 13 goes up without a question, because the services still have the save that the
        // first computer knew.
        Assert.Equal(At(13, First), OnServer(user!));
        answer = Choice.SelectClient;
        Use(Second);
        Assert.Equal((At(20, Second), At(20, Second)), (Game, OnServer(user!)));
        // At sign-in the second computer's level 1 met 11, then the first computer's 11 met 12,
        // and after the cut the second one's 20 met 13.
        Assert.Equal([(1, 11), (11, 12), (20, 13)], asked);
    }

    /// <summary>Signs in at both computers, and goes back to the first one.</summary>
    void SignInAtBoth()
    {
        SignIn();
        Use(Second);
        // This answer stays set after the method returns, so tests that need another choice have
        // to set their own.
        answer = Choice.SelectServer;
        SignIn();
        Use(First);
        // Drops the question from the sign-in, so that a test counts only its own.
        asked.Clear();
    }

    [Fact]
    public void A_lost_answer_makes_no_second_game()
    {
        Play(11, First);
        // The game can't know whether its saves arrived while answers get lost. After the restart
        // it must recognize its own progress on the services and not take it for another game.
        Backend.Faults["sync"] = Fault.Lost;
        Play(12, First);
        Play(13, First);
        Backend.Faults.Mend();
        StartWithoutPages();
        Assert.Equal((At(13, First), At(13, First)), (Game, OnServer(KaironHelper.UserId!)));
        Assert.Empty(asked);
    }

    /// <summary>The services carry out each request with this name, but the game always gets the answer to the first one.</summary>
    [Theory]
    [InlineData("UpdateData")]
    [InlineData("LoadDataIfNotEqual")]
    public void An_old_answer_makes_no_second_game(string repeated)
    {
        Play(11, First);
        object? first = null;
        Server.Fake(Repeat);
        // Syncs at level 11, so that the answer repeated from now on is already out of date when
        // the next levels are played.
        Stage.Until(MirraneHelper.Sync());
        Play(12, First);
        Stage.Until(MirraneHelper.Sync());
        Play(13, First);
        Play(14, First);
        // The last start gets true answers again, and must find one game at level 14.
        Server.Fake(null);
        StartWithoutPages();
        Assert.Equal((At(14, First), At(14, First)), (Game, OnServer(KaironHelper.UserId!)));
        Assert.Empty(asked);

        // Passes each call on, so the services do change. For the named request, the first answer
        // is kept and given again to each later one; other requests get their own answer. The
        // local answer hides the inherited one.
        async Task<object?> Repeat(object call)
        {
            object? answer = await PassOn(call);
            return call.GetType().Name == repeated ? first ??= answer : answer;
        }
    }

    /// <summary>
    /// The same levels are cleared in both saves, so the player isn't asked. The weekend adventure has got further on this computer, the
    /// endless mode on the other one.
    /// </summary>
    [Fact]
    public void Two_equal_games_go_on_as_one()
    {
        Kept<int> stage = new("ADVENTUREEVENT_STAGEINDEX", -1), clears = new("ADVENTUREEVENT_CLEARCOUNT"), best = new("CLASSIC_MODE_SCORE"),
            seen = new("TOLD/SOMETHING");
        Play(11, First);
        SignInAtBoth();
        Note(clearsOfWeekend: 2, record: 30, told: 1);
        Use(Second);
        Note(clearsOfWeekend: 1, record: 50, told: 2);
        Use(First);
        Assert.Empty(asked);
        // The further progress wins for each value: 2 clears from here rather than 1, and the
        // record of 50 from the other computer rather than 30. What the player was told stays as
        // it was at each computer, 1 here and 2 there.
        Assert.Equal((0, 2, 50, 1), (stage.In(20261227).Value, clears.In(20261227).Value, best.Value, seen.Value));
        Use(Second);
        Assert.Equal((2, 50, 2), (clears.In(20261227).Value, best.Value, seen.Value));
        Assert.Empty(asked);

        void Note(int clearsOfWeekend, int record, int told)
        {
            // Decided before the values change: only the first note, made while seen is still 0,
            // is cut off. It stays at the first computer, while the second one's note reaches the
            // services.
            Backend.Faults[""] = seen.Value == 0 && told == 1 ? Fault.Cut : Fault.None;
            (stage.In(20261227).Value, clears.In(20261227).Value, best.Value, seen.Value) = (0, clearsOfWeekend, record, told);
            Stage.Until(MirraneHelper.SendLast());
            Backend.Faults.Mend();
        }
    }

    /// <summary>The player would see no difference between the cards of the two saves.</summary>
    [Fact]
    public void There_is_no_choice_between_games_that_differ_only_in_what_the_player_was_told()
    {
        Play(11, First);
        SignInAtBoth();
        // The two flags set here stay at this computer, and the second computer sends a third, so
        // each save has something that the other lacks.
        Backend.Faults[""] = Fault.Cut;
        UserNickNameManager.HasEverChangedName = PremiumPassManager.DidShowTutorial = true;
        Stage.Until(MirraneHelper.SendLast());
        Backend.Faults.Mend();
        Use(Second);
        TeamManager.HasShownTutorial = true;
        Stage.Until(MirraneHelper.SendLast());
        // The first computer has to be visited first: it takes the third flag and brings its own
        // two, which the second computer can then get.
        foreach (int computer in (int[])[First, Second])
        {
            Use(computer);
            Assert.Equal((0, true, true, true), (asked.Count, UserNickNameManager.HasEverChangedName, TeamManager.HasShownTutorial,
                PremiumPassManager.DidShowTutorial));
        }
    }

    /// <summary>
    /// Both cards show the same number of stars, balls or badges, but these aren't the same ones. In each save, the player has bought one
    /// ball, and has claimed one reward.
    /// </summary>
    [Theory]
    [InlineData("stars")]
    [InlineData("ball")]
    [InlineData("prize")]
    public void Two_games_that_only_look_the_same_are_not_made_one(string difference)
    {
        Play(11, First);
        SignInAtBoth();
        // The first computer's gain isn't sent, so the second computer wins something else without
        // knowing of it.
        Backend.Faults[""] = Fault.Cut;
        Win(0);
        Backend.Faults.Mend();
        Use(Second);
        Win(1);
        answer = Choice.SelectClient;
        Use(First);
        // The levels are equal, 11 and 11, and still the player is asked.
        Assert.Equal([(11, 11)], asked);
        // A union of the two saves would give 0 and 1. Each case changes only one kind of thing,
        // so the same list fits stars, balls and claimed steps.
        Assert.Equal([0], Won);
        answer = Choice.SelectServer;
        Use(Second);
        Assert.Equal([0], Won);

        void Win(int place)
        {
            // Gives the level at this position three stars and leaves the others as they are.
            if (difference == "stars") Root.Data.pack.SetStars([.. Root.Data.pack.GetStars().Select((stars, i) => i == place ? 3 : stars)]);
            else if (difference == "ball") BallSkins.Give(Root.Data.starQuest.quests[place]);
            else
            {
                // The count is the same in both saves, so only the claimed step differs.
                PremiumPassManager.CurrentSeasonInfo!.CurrentCount = 9;
                PremiumPassManager.CurrentSeasonInfo.StepInfos[place].Free.IsClaimed = true;
            }
            Stage.Until(MirraneHelper.SendLast());
        }
    }

    /// <summary>The levels with three stars, the balls and the claimed steps of the pass, by their positions.</summary>
    static IEnumerable<int> Won =>
    [
        .. Root.Data.pack.GetStars().Index().Where(level => level.Item == 3).Select(level => level.Index),
        .. BallSkins.Owned,
        .. PremiumPassManager.CurrentSeasonInfo!.StepInfos.Where(step => step.Free.IsClaimed).Select(step => step.StepIndex),
    ];

    [Fact]
    public void A_name_changed_in_one_game_can_still_be_changed_in_the_other()
    {
        Play(11, First);
        // The note that the name was changed belongs to the game at level 11. It must not pass to
        // the other player's game at level 112, which replaces it.
        UserNickNameManager.HasEverChangedName = true;
        App.Browse = page => ChooseIn(page, "yui");
        answer = Choice.SelectServer;
        SignIn();
        Assert.Equal((112, false), (Game.Level, UserNickNameManager.HasEverChangedName));
    }

    /// <summary>The player's name can be changed only once.</summary>
    [Fact]
    public void A_changed_name_counts_at_both_computers()
    {
        SignInAtBoth();
        Use(First);
        // Setting a first name doesn't use up the one change. The change to Robert does, and the
        // first computer has to learn of it.
        Stage.Until(UserNickNameManager.SetNameAsync("Mika"));
        Stage.Until(MirraneHelper.SendLast());
        Use(Second);
        Assert.Equal("Mika", UserNickNameManager.GetExistingName());
        Stage.Until(UserNickNameManager.ChangeNameAsync("Robert"));
        Stage.Until(MirraneHelper.SendLast());
        Use(First);
        Assert.Equal(("Robert", false), (UserNickNameManager.GetExistingName(), UserNickNameManager.CanChangeName()));
        Assert.Empty(asked);
    }

    /// <summary>The other computer's save is newer, but the player has chosen the ball on this one.</summary>
    [Fact]
    public void A_new_ball_stays_chosen_at_whichever_computer()
    {
        BallSkins.Give(Root.Data.starQuest.quests[0]);
        SignInAtBoth();
        Use(Second);
        // Any new note makes the second computer's save the newer one.
        new Kept<int>("TOLD/SOMETHING").Value = 1;
        Stage.Until(MirraneHelper.SendLast());
        // Without a sync, the ball is chosen before this computer hears of the newer save, which
        // still has the earlier choice.
        Use(First, willSync: false);
        BallSkins.Use(Root.Data.starQuest.quests[0]);
        Stage.Until(MirraneHelper.Sync());
        // A restart shows that the choice was also kept, not just left in memory.
        StartWithoutPages();
        Assert.Equal(Root.Data.starQuest.quests[0].spriteName, BallSkins.InUse);
        Assert.Empty(asked);
    }

    [Theory]
    [InlineData(Choice.SelectClient, 12)]
    [InlineData(Choice.SelectServer, 20)]
    public void Nobody_is_asked_again_because_the_other_computer_notes_something(Choice choice, int level)
    {
        Play(11, First);
        PlayAlone(12);
        PlayElsewhere(20);
        // While the player is deciding, the other computer saves again at the same level 20. The
        // save on the services is then no longer the one that was asked about, but the choice must
        // still hold without a second question.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) =>
        {
            asked.Add((device.Level, server.Level));
            PlayElsewhere(20);
            return Task.FromResult(choice);
        }));
        StartWithoutPages();
        Assert.Equal([(12, 20)], asked);
        Assert.Equal((level, level), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }

    /// <summary>The services' data is put back to an earlier state while the game runs. The game goes on from where it was.</summary>
    [Fact]
    public void Services_that_forget_half_a_minute_ask_nothing()
    {
        Play(11, First);
        string user = KaironHelper.UserId!;
        // Taken at level 11 and put back after level 12 has been sent, so the services fall behind
        // the game.
        var before = Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").Find(user)!);
        Play(12, First);
        Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").Put(user, before));
        RestartServices();
        StartWithoutPages();
        // Level 12 goes up again without a question, as no other computer has played on from the
        // older save.
        Assert.Equal((At(12, First), At(12, First)), (Game, OnServer(user)));
        Assert.Empty(asked);
    }

    /// <summary>The services have lost the first computer's last save, and then the player goes on at the second one.</summary>
    [Fact]
    public void Services_that_forget_let_the_player_choose_where_another_computer_went_on()
    {
        SignInAtBoth();
        // Level 15 is lost on the services, so the second computer goes on from the older save and
        // both have progress of their own.
        PutServicesBack(() => Play(15, First));
        Use(Second);
        Play(20, Second);
        Use(First);
        Assert.Equal([(15, 20)], asked);
        // The choice of the services' save is still set by SignInAtBoth, so level 20 goes on.
        Assert.Equal((At(20, Second), At(20, Second)), (Game, OnServer(KaironHelper.UserId!)));
    }

    /// <summary>In this configuration, only players who are signed in have a cloud save.</summary>
    [Fact]
    public void Nothing_is_sent_after_a_sign_out()
    {
        // Has to be set before anything is played, or a save would be sent without a sign-in.
        MirraneHelper.takesAnybody.Value = false;
        SignIn();
        Play(11, First);
        KaironHelper.SocialLogout();
        Play(12, First);
        // Gives a wrongly started upload time to arrive before the services' save is checked.
        Stage.Seconds(3);
        Assert.Equal(At(11, First), OnServer(KaironHelper.UserId!));
        SignIn();
        Assert.Equal((At(12, First), 0), (OnServer(KaironHelper.UserId!), asked.Count));
    }

    /// <summary>
    /// What a sync meets on the services. The order counts: the test takes everything from
    /// AnotherGame on as a save written elsewhere.
    /// </summary>
    public enum Found { Nobody, NoGame, ThisGame, AnotherGame, HalfAGame }

    [Theory]
    [InlineData(Found.Nobody, Choice.None, SyncResult.Fail, 11, 11)]
    [InlineData(Found.NoGame, Choice.None, SyncResult.Success, 11, 11)]
    [InlineData(Found.ThisGame, Choice.None, SyncResult.Success, 11, 11)]
    [InlineData(Found.AnotherGame, Choice.SelectClient, SyncResult.Success, 12, 12)]
    [InlineData(Found.AnotherGame, Choice.SelectServer, SyncResult.Success, 20, 20)]
    [InlineData(Found.AnotherGame, Choice.Error, SyncResult.Fail, 12, 20)]
    [InlineData(Found.HalfAGame, Choice.SelectServer, SyncResult.Fail, 11, 20)]
    public void A_sync_ends_with_one_game_or_changes_nothing(Found found, Choice choice, SyncResult result, int level, int onServer)
    {
        Play(11, First);
        answer = choice;
        if (found == Found.Nobody) Backend.Faults[""] = Fault.Cut;
        if (found == Found.NoGame) Backend.InTurn(() => Backend.Get<Sync>().Forget(KaironHelper.UserId!));
        // Only here does this computer go on to level 12 by itself. With half a game it stays at
        // 11, which must survive when the incomplete save is turned down.
        if (found == Found.AnotherGame) PlayAlone(12);
        if (found >= Found.AnotherGame) PlayElsewhere(20, isWhole: found != Found.HalfAGame);
        Assert.Equal(result, Stage.Until(MirraneHelper.Sync()));
        Settle();
        // A success leaves the same level on both sides. A failure leaves each side as it was, for
        // example 12 here and 20 there when the choice ends in an error.
        Assert.Equal((level, onServer), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }

    /// <summary>The game finds two saves while it loads. The player is asked in the lobby, and told there which one goes on.</summary>
    [Fact]
    public void A_player_with_two_games_at_the_start_chooses_one()
    {
        Play(11, First);
        SignIn();
        PlayAlone(12);
        PlayElsewhere(20);
        // Replaces the test's resolver with the game's own, so that the popup really opens.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        // The card of this save is to say "3 days ago".
        PlatformContext.ended.Value = Clock.UtcNow.AddDays(-3).ToExactString();
        Start();
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSelectDataPopup);
        Assert.Contains(World.All<Label>(), label => label.Text == "3 days ago");
        Stage.Until(() => IsQuiet);
        // The position is taken once, so the second tap lands on the same spot whatever the first
        // one has changed.
        var place = Stage.Find("btnServer").WorldCenter;
        Stage.Tap(place);
        Stage.Tap(place);
        // Tapping a card only marks it. The game stays at level 12 until the choice is confirmed.
        Assert.Equal(At(12, First), Game);
        Tap("btnConfirm");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignResultPopup);
        Tap("btnOk");
        Assert.Equal((At(20, Second), "LEVEL-20"), (Game, GameFlow.NextLevel));
    }

    /// <summary>The time at which a save was last played helps the player to choose between two saves.</summary>
    [Fact]
    public void A_game_says_when_its_player_last_played_it_and_not_when_it_was_open()
    {
        var played = Clock.UtcNow;
        SavedGame.SetPlayed();
        Clock.SetManual(played.AddDays(3));
        Assert.Equal("3 days ago", $"{MirraneHelper.ThisGame.WhenPlayed}");
        // Writes the save out and reads it back, to show that the time of playing travels with it
        // and isn't replaced by the time of reading.
        var elsewhere = MirraneHelper.DeserializeWithDataObjects(MirraneHelper.SerializeAllClientData());
        Assert.Equal("3 days ago", $"{new SavedGame(elsewhere, Clock.UtcNow).WhenPlayed}");
        // The game's server time has to follow the clock before playing is noted again, three days
        // later.
        ServerTime.Instance.Set(Clock.UtcNow);
        SavedGame.SetPlayed();
        Assert.StartsWith("Today", $"{MirraneHelper.ThisGame.WhenPlayed}");
    }

    /// <summary>Whichever save is kept, the player also gets the purchases in the other one. The cards show both saves with them.</summary>
    [Fact]
    public void The_choice_shows_what_the_player_would_go_on_with()
    {
        Play(11, First);
        SignInAtBoth();
        // The first computer's purchase stays unknown to the services until the two saves meet.
        Backend.Faults[""] = Fault.Cut;
        Play(12, First);
        Assert.True(PurchaseManager.Buy("gems50", "iap"));
        Stage.Until(MirraneHelper.SendLast());
        Backend.Faults.Mend();
        Use(Second);
        Play(20, Second);
        Assert.True(PurchaseManager.Buy("gems120", "iap"));
        Stage.Until(MirraneHelper.SendLast());
        (int, int) shown = default;
        // Notes the coins that each card would show, then takes the services' save.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((device, server) =>
        {
            shown = (device.Coins, server.Coins);
            return Task.FromResult(Choice.SelectServer);
        }));
        Use(First);
        // Each card has its own coins and both purchases: 1201 + 50 + 120 = 1371 here, and 2002 +
        // 120 + 50 = 2172 on the services.
        Assert.Equal((1201 + 50 + 120, 2002 + 120 + 50), shown);
        Assert.Equal(2002 + 120 + 50, Game.Coins);
    }

    /// <summary>Neither computer knows yet what was bought at the other one.</summary>
    [Theory]
    [InlineData(Choice.SelectClient, 12)]
    [InlineData(Choice.SelectServer, 20)]
    [InlineData(Choice.None, 11)]
    public void What_was_bought_for_money_is_kept_in_whichever_game_goes_on(Choice choice, int level)
    {
        Play(11, First);
        SignInAtBoth();
        int before = Game.Coins;
        Backend.Faults[""] = Fault.Cut;
        Assert.True(PurchaseManager.Buy("gems50", "iap"));
        Assert.True(PurchaseManager.Buy(PremiumPassManager.BundleId, "iap",
            ends: SeasonInfo.Premium(PremiumPassManager.CurrentSeasonInfo!.SeasonNumber)));
        // Choice.None stands for games at the same level 11, where nobody needs to be asked.
        // Otherwise the levels become 12 here and 20 at the second computer.
        if (choice != Choice.None) Win(12);
        Stage.Until(MirraneHelper.SendLast());
        Backend.Faults.Mend();
        Use(Second);
        Assert.True(PurchaseManager.Buy("newstarterkit", "iap", ends: StarterKitManager.isBought));
        if (choice != Choice.None) Win(20);
        Stage.Until(MirraneHelper.SendLast());
        answer = choice;
        // Returns to the first computer at the end, to show that a further sync doesn't add the
        // purchases twice.
        foreach (int computer in (int[])[First, Second, First])
        {
            Use(computer);
            // The choice under test is for the first meeting only. From then on the services' save
            // is taken, so the result spreads to the other computer.
            answer = Choice.SelectServer;
            // The 50 coins are from the first computer, the 300 and the hammer from the starter
            // kit bought at the second. With the pass, that makes three purchases.
            Assert.Equal((level, before + 50 + 300, 1, 3, true), (Game.Level, Game.Coins, Wallet.GetItemCount("hammer"),
                PurchaseManager.GetBuyCount(), PremiumPassManager.CurrentSeasonInfo!.IsPremium));
            Assert.False(StarterKitManager.CanShow());
        }
        // If the first computer keeps its 12, the second one finds 12 against its own 20 and asks
        // again, so there are two questions. If the first one takes 20, both agree after one.
        Assert.Equal(choice == Choice.None ? 0 : choice == Choice.SelectClient ? 2 : 1, asked.Count);

        // MoveOn takes one less than the level that the player is then at: 11 leads to level 12.
        static void Win(int level) => Root.Data.gameData.MoveOn(level - 1);
    }

    [Fact]
    public void A_game_started_offline_has_everything_soon_after_the_network_is_back()
    {
        // A gift waits on the services before the start, so that its arrival later proves that the
        // items were loaded too.
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        UpdatePopup.SetSeen();
        Platform.IsTOSAgreed = true;
        BeginRun();
        var alive = Server.Home;
        // Set before the start, so the program can't reach the services from its first request on.
        // The true address is kept to be put back later.
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        Startup.Start();
        // Loading has to finish without a network, or an offline player couldn't play.
        Stage.Until(() => LoadingHandler.IsInitSyncComplete && !GlobalNetworkChecker.IsReachable);
        Play(11, First);
        Server.Home = alive;
        // Nothing is called by hand here: login, time, gifts and the cup's season have to come by
        // themselves, and then the save.
        Stage.Until(() => KaironHelper.IsReady && ServerTime.Instance.IsValidServerTime
            && CustomYulfenHelper.HasItems && GoldenCupManager.GetSeasonNumber() >= 0);
        Stage.Until(() => OnServer(KaironHelper.UserId!) == At(11, First));
    }

    /// <summary>The first sync fails: the game doesn't know the time yet, or can't reach the services.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sync_that_failed_is_made_up_for(bool isClockLate)
    {
        Play(11, First);
        BeginRun();
        Login();
        // With a late clock, the time stays unset and the network works. In the other case the
        // time is known, but the connection is cut.
        if (!isClockLate)
        {
            ServerTime.Instance.Set(Clock.UtcNow);
            Backend.Faults[""] = Fault.Cut;
        }
        Assert.Equal(SyncResult.Fail, Stage.Until(MirraneHelper.Sync()));
        Backend.Faults.Mend();
        ServerTime.Instance.Set(Clock.UtcNow);
        // The new coins set off a further attempt. No sync is called, so the save must arrive by
        // itself.
        Goods.Grant("coin", 100, "");
        Stage.Until(() => OnServer(KaironHelper.UserId!) == Game);
    }

    [Fact]
    public void What_is_won_while_something_is_sent_follows_by_itself()
    {
        Play(11, First);
        Goods.Grant("coin", 100, "");
        // Waits for the upload to begin, so the second grant comes too late to be part of it. The
        // two saves become equal only if another upload follows.
        Stage.Until(() => MirraneHelper.IsUploading);
        Stage.Frames(); // the first 100 rubies are being sent
        Goods.Grant("coin", 100, "");
        Stage.Until(() => OnServer(KaironHelper.UserId!) == Game);
    }

    /// <summary>This computer goes on without knowing about the progress elsewhere.</summary>
    [Fact]
    public void Nothing_is_sent_over_what_was_played_elsewhere_meanwhile()
    {
        Play(11, First);
        PlayElsewhere(20);
        // An error instead of a choice decides nothing, so both saves have to stay: 12 here, 20
        // there.
        answer = Choice.Error;
        Play(12, First);
        Stage.Until(() => asked.Count > 0);
        Assert.Equal((12, 20), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
        answer = Choice.SelectServer;
        StartWithoutPages();
        Assert.Equal(At(20, Second), Game);
        // The same question comes twice, since the first one was left without a decision.
        Assert.Equal([(12, 20), (12, 20)], asked);
    }

    sealed class Note : BaseUserData
    {
        [Compared] public string text = "";
    }

    /// <summary>
    /// Keeps several records under one name, each with an index after the @, such as notes@1.
    /// Loading without an index isn't supported.
    /// </summary>
    sealed class Notes() : DataConverterBase<Note>("notes")
    {
        /// <summary>
        /// Record 3 is missing from the save that comes from the services, so it must be gone after
        /// the sync.
        /// </summary>
        public readonly SortedDictionary<int, string> Kept = new() { [1] = "old", [3] = "only here" };

        public override IReadOnlyList<int> GetAllClientDataIndices() => [.. Kept.Keys];
        public override Note LoadFromClient() => throw new NotSupportedException();
        public override Note LoadFromClient(int index) => new() { text = Kept[index] };
        public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server) => Kept.Clear();

        /// <summary>
        /// Throws for an index that isn't a number, for an empty text and, through Add, for an
        /// index that is already there. The sync has to go on with the other records.
        /// </summary>
        protected override void SaveToClient(Note data) =>
            Kept.Add(int.Parse(data.Key!.Split('@')[1]),
                data.text != "" ? data.text : throw new InvalidDataException("fails as it should"));
    }

    [Fact]
    public void A_record_that_cannot_be_saved_costs_nothing_else()
    {
        var notes = new Notes();
        // Added before playing, so that the records belong to the saves.
        MirraneHelper.AddDataConverter(notes);
        Play(11, First);
        PlayElsewhere(20, more:
        [
            ("notes@1", """{"text":"new"}"""), ("notes@2", """{"text":""}"""), ("notes@x", "{}"), ("notes@4", "damaged"),
            ("notes@01", "{}"),
        ]);
        answer = Choice.SelectServer;
        Assert.Equal(SyncResult.Success, Stage.Until(MirraneHelper.Sync()));
        // Only notes@1 can be saved. Of the others, 2 has no text, x is no number, 4 isn't JSON,
        // and 01 means index 1 again and has no text. The old records were cleared first, and the
        // level still comes through.
        Assert.Equal((At(20, Second), (1, "new")), (Game, notes.Kept.Select(note => (note.Key, note.Value)).Single()));
    }

    [Fact]
    public void A_purchase_comes_along_to_a_game_that_knows_of_none()
    {
        Play(11, First);
        Assert.True(PurchaseManager.Buy("gems50", "iap"));
        // This save knows of no purchase. Taking it must bring level 20 and still keep the one
        // purchase made here.
        PlayElsewhere(20);
        answer = Choice.SelectServer;
        Assert.Equal(SyncResult.Success, Stage.Until(MirraneHelper.Sync()));
        Assert.Equal((20, 1), (Game.Level, PurchaseManager.GetBuyCount()));
    }

    /// <summary>
    /// The copy of the game's folder has the computer's id and password, and knows the save that the services had at that time.
    /// </summary>
    [Fact]
    public void Nothing_is_lost_by_going_on_in_a_copy()
    {
        Play(5, First);
        // Writes everything out before the files are copied, or the copy would lack the latest
        // changes.
        Preferences.Flush();
        // The copy has to lie where the second computer's folder is looked for, so that Use opens
        // it.
        string one = Folders.Data, copy = Path.Combine(home, $"{GetHashCode()}", $"{Second}");
        foreach (string file in Directory.GetFiles(one, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(copy, Path.GetRelativePath(one, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        Use(Second);
        // The copy shares its device id with the first folder, so the id can't show that somebody
        // else has saved. The player must be asked all the same.
        PlayElsewhere(11, device: MirraneHelper.DeviceId);
        Play(6, Second);
        Stage.Until(() => asked.Count > 0);
        // Nothing is overwritten: level 6 stays here and level 11 on the services.
        Assert.Equal((6, 11), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }
}
