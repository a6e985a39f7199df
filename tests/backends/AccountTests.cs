/*
 * Checks that a player's game outlives sign-ins, sign-outs, lost connections, kills and moves
 * between computers. A test switches folders with Use, makes a history with Play or PlayElsewhere,
 * breaks requests through Backend.Faults, and compares the game in memory (Game) and the one in
 * the services' store (OnServer) with the three numbers from At. Folder, preferences, browser and
 * conflict chooser are shared by the whole process, so the constructor sets them and Dispose puts
 * back the folder, the preferences and the chooser. Questions about two games end up in `asked`,
 * which also proves where nobody was asked.
 */
using System.Net.Http.Json;
using QarthPlatform.Trovan;
using Zephra.Game.Tests;
using Choice = Zephra.ResolveDataConflictResult;
using Network = Zephra.LoginBridge.TYPE;

namespace Zephra.Backends.Tests;

/// <summary>
/// Two game folders are a player's two computers, one after the other on the same stage. A game's coins tell its history: they're so many
/// hundreds as the level's number, and the computer's mark.
/// </summary>
public class AccountTests : TestServices
{
    /// <summary>
    /// Each number is both the name of a folder and the last digits of the coins played there, so
    /// 1101 coins are level 11 on the first computer and 2002 are level 20 on the second.
    /// </summary>
    const int First = 1, Second = 2;

    /// <summary>
    /// A field initialiser runs before the base constructor, so this is the folder as it was before
    /// any set-up of the services. Dispose goes back to it.
    /// </summary>
    readonly string home = Folders.Data;
    /// <summary>
    /// Holds the device's level and then the server's for each question, in the order in which they
    /// came. Tests that put in a chooser of their own bypass it, unless that chooser adds to it
    /// itself.
    /// </summary>
    readonly List<(int, int)> asked = [];
    /// <summary>
    /// Read at the moment of the question, not when the chooser is set, so a test can change it
    /// between two syncs. The initial value settles nothing: both games stay as they are.
    /// </summary>
    Choice answer = Choice.Error;

    public AccountTests()
    {
        // Browser and chooser have to be there before Use, which logs in and syncs at once. Every
        // test therefore begins on the first computer, in a folder of its own, with its first
        // login and sync behind it.
        App.Browse = page => ChooseIn(page, "marisol");
        MirraneHelper.Choose = (device, server) =>
        {
            asked.Add((device.Level, server.Level));
            return Task.FromResult(answer);
        };
        Use(First);
    }

    public override void Dispose()
    {
        // The chooser is static and would otherwise go on adding to the list of a finished test.
        // The folder is set back before the preferences are opened there, and the base class
        // cleans up last.
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Folders.Data = home;
        Preferences.Open(home);
        base.Dispose();
    }

    // ---- The player ----

    /// <summary>Starts the game in that computer's folder.</summary>
    void Use(int computer, bool willSync = true)
    {
        // The folder has to change first, since the login and the sync in Begin work with the
        // credentials and preferences found there.
        SitDownAt(computer);
        Begin(willSync);
    }

    void SitDownAt(int computer)
    {
        // The instance's hash code stays the same throughout a test, so a return to a computer
        // finds the files it left there. Who_goes_on_in_a_copy_loses_nothing builds the same path
        // by hand and has to be changed along with this one.
        Folders.Data = Path.Combine(home, $"{GetHashCode()}", $"{computer}");
        Directory.CreateDirectory(Folders.Data);
        Preferences.Open(Folders.Data);
    }

    void Begin(bool willSync = true)
    {
        // Starts the game anew in the current folder, without its pages: login, then sync, then
        // waiting for what these have set off. Called again without a change of folder, it is a
        // restart on the same computer. Start is the way through the real start-up.
        BeginGame();
        // Without the services' time a sync fails, which A_sync_that_failed_is_made_up_for relies
        // on, so the time is set before anything is synced.
        ServerTime.Instance.Set(Clock.UtcNow);
        Stage.Until(KaironHelper.InitAsync());
        // After a failed login there's no sync, and the game goes on offline. With willSync false,
        // the first sync is left to the test, which can then break it at a chosen step.
        if (KaironHelper.IsReady && willSync) Stage.Until(MirraneHelper.Sync());
        Settle();
    }

    /// <summary>What is on its way arrives.</summary>
    void Settle()
    {
        // The frames come first because a request that was just asked for may not be under way
        // yet, and the wait would then end at once.
        Stage.Frames(2);
        Stage.Until(() => !WebRequestHelper.IsBusy && !MirraneHelper.IsUploading);
    }

    /// <summary>The program is killed: only what was on the disk is left.</summary>
    void Kill()
    {
        // The bytes are read before the preferences are opened elsewhere and written back
        // afterwards, so whatever that change saves to the file is undone. If there was no file,
        // an empty one is left. Tests that need their progress to outlast the kill call
        // Preferences.Flush before.
        string file = Path.Combine(Folders.Data, "preferences");
        byte[] disk = File.Exists(file) ? File.ReadAllBytes(file) : [];
        Preferences.Open(home);
        File.WriteAllBytes(file, disk);
        Preferences.Open(Folders.Data);
        BeginGame();
    }

    void Play(int toLevel, int computer)
    {
        // Clears the levels before the given one with two stars each. Play(11, First) clears ten,
        // which makes 20 stars, index 10 and 1101 coins, just what At(11, First) says. Records of
        // later levels aren't reset, so after a higher level a lower one would leave too many
        // stars.
        foreach (var level in Root.Data.pack.levelRecords.Take(toLevel - 1))
        {
            (level.record.isClear, level.record.starCount) = (true, 2);
            level.SaveContext();
        }
        Root.Data.gameData.record.currentLevelIndex = toLevel - 1;
        Root.Data.gameData.SaveContext();
        // The wallet is replaced, not added to, so the coins name only the last Play. Level and
        // wallet are two records with an upload each; a test that finds the level of one game with
        // the coins of another has found a mixture.
        Wallet.LoadFromJson($"""["coin", {toLevel * 100 + computer}]""");
        Wallet.Save();
        MirraneHelper.UploadClientData("gamedata");
        MirraneHelper.UploadClientData("walletdata");
        Settle();
    }

    /// <summary>Nobody hears of it.</summary>
    void PlayAlone(int toLevel)
    {
        // Play settles before the faults are mended, so its uploads have failed by then, and the
        // server still has the earlier game.
        Backend.Faults[""] = Fault.Cut;
        Play(toLevel, First);
        Backend.Faults.Mend();
    }

    LoginResult SignIn(Network network = Network.GOOGLE)
    {
        // Gives back the result of the login, not of the sync. Success means that the social
        // account was free and now belongs to the account on this computer; the longer result
        // means that it already had an account, so that one of two had to be chosen.
        var result = Stage.Until(KaironHelper.SocialLogin(network));
        // Only a login that worked is followed by a sync. After a failed or cancelled one, the
        // computer's game has to stay untouched.
        if (result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin) Stage.Until(MirraneHelper.Sync());
        Settle();
        return result;
    }

    /// <summary>
    /// The game in memory, in the same order as At and OnServer, so that the three can be compared
    /// as they are.
    /// </summary>
    static (int Level, int Stars, int Coins) Game =>
        (Root.Data.gameData.LevelNumber, Director.totalStarCount, Wallet.GetItemCount("coin"));

    /// <summary>
    /// At(12, Second) is (12, 22, 1202). Level, stars and coins all follow from the same history,
    /// so a game put together from two histories equals none of these.
    /// </summary>
    static (int, int, int) At(int level, int computer) => (level, 2 * (level - 1), level * 100 + computer);

    (int, int, int) OnServer(string user) => Backend.InTurn(() =>
    {
        // Reads the store directly, so it also works while the connection is cut. The user must
        // have a game there, or it throws. A game without a wallet record counts as having no
        // coins, and the stored index is one less than the level.
        var records = new Shelf<Sync.Game>(Backend.Store, "game").Find(user)!.Records;
        var game = Json.Compact.Read<UserGameData>(records["gamedata"])!;
        return (game.lastLevelIndex + 1, game.starCounts!.Sum(),
            new UserWalletData(records.GetValueOrDefault("walletdata", "[]")).GetCount("coin"));
    });

    // ---- What he goes through ----

    [Fact]
    public void WhoQuitsBeforeHeHasChosenAGameSignsInAnew()
    {
        // Gives the social account a game, so that the sign-in at the second computer comes to a
        // question.
        SignIn();
        Use(Second);
        MirraneHelper.Choose = (_, _) =>
        {
            // Only the number of questions matters here, so the levels are left at zero. The task
            // returned below is never completed, which keeps the question open until the kill.
            asked.Add(default);
            return new TaskCompletionSource<Choice>().Task;
        };
        Play(toLevel: 5, Second);
        KaironHelper.SocialLogin(Network.GOOGLE).Forget();
        Stage.Until(() => asked.Count > 0);
        // The kill comes while the sign-in waits for the choice. If the half-finished sign-in had
        // been kept, the next one wouldn't open the browser, and isAsked would stay false.
        Kill();
        Begin();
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
    public void A_player_goes_on_at_his_second_computer_and_back()
    {
        // The first sign-in ties the social account to the account which this computer already
        // has, so the result is a plain Success and the id stays.
        Play(11, First);
        Assert.Equal(LoginResult.Success, SignIn());
        string? user = KaironHelper.UserId;

        Use(Second);
        // The second computer has got an account of its own by playing alone; only the sign-in
        // leads to the first one's. The question is then about level 1 here and 11 there.
        Assert.NotEqual(user, KaironHelper.UserId);
        answer = Choice.SelectServer;
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
        Assert.Equal((user, At(11, First)), (KaironHelper.UserId, Game));
        Play(12, Second);
        Begin();
        Assert.Equal((user, At(12, Second)), (KaironHelper.UserId, Game));

        // The first computer has missed it, and then both play without a network.
        Use(First);
        // The first computer has played nothing since its last sync, so it takes the later game
        // unasked. From here on both have the same level 12, and from that the two games part.
        Assert.Equal(At(12, Second), Game);
        Backend.Faults[""] = Fault.Cut;
        Play(13, First);
        Use(Second);
        Play(20, Second);
        Backend.Faults.Mend();
        // The first computer is back first and sends its 13, which follows the 12 that the server
        // has. The second then comes with a 20 that knows nothing of the 13: that is a conflict,
        // and the second question in the list.
        Use(First);
        Assert.Equal(At(13, First), OnServer(user!));
        answer = Choice.SelectClient;
        Use(Second);
        Assert.Equal((At(20, Second), At(20, Second)), (Game, OnServer(user!)));
        Assert.Equal([(1, 11), (20, 13)], asked);
    }

    [Fact]
    public void A_lost_answer_makes_no_second_game()
    {
        SignIn();
        Use(Second);
        answer = Choice.SelectServer;
        SignIn();
        Use(First);
        // The sign-in on the second computer may have asked. Only what comes after it counts.
        asked.Clear();
        // The request arrives but its answer doesn't, so the server has level 12 while the first
        // computer can't know it. The second follows with 13, and the first must then recognise
        // the 12 as its own earlier state instead of asking about two games.
        Backend.Faults["sync"] = Fault.Lost;
        Play(12, First);
        Backend.Faults.Mend();
        Use(Second);
        Assert.Equal(At(12, First), Game);
        Play(13, Second);
        Use(First);
        Assert.Equal(At(13, Second), Game);
        Assert.Empty(asked);
    }

    /// <summary>Its disk was put back under the game, which goes on from where it was.</summary>
    [Fact]
    public void Services_that_forget_half_a_minute_ask_nothing()
    {
        // The record of level 11 is taken aside, level 12 is played and sent, and then the old
        // record is put back. The computer now knows of a later state than the server, and has to
        // send its game again without a question.
        Play(11, First);
        string user = KaironHelper.UserId!;
        var before = Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").Find(user)!);
        Play(12, First);
        Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").Put(user, before));
        RestartServices();
        Begin();
        Assert.Equal((At(12, First), At(12, First)), (Game, OnServer(user)));
        Assert.Empty(asked);
    }

    [Fact]
    public void Everybody_finds_his_own_game_and_nobody_elses()
    {
        // At level 112 somebody has played elsewhere; nobody else gets there by knowing the id.
        App.Browse = page => ChooseIn(page, "yui");
        // This person already has a game at level 112, so the sign-in changes the account. The
        // preference written next belongs to the former player and must be gone afterwards.
        answer = Choice.SelectServer;
        Preferences.SetText("WHATEVER_A_FEATURE_KEEPS", "of somebody else");
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn(Network.FACEBOOK));
        Assert.Equal((112, false), (Game.Level, Preferences.Has("WHATEVER_A_FEATURE_KEEPS")));
        string yui = KaironHelper.UserId!;

        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "marisol");
        SignIn(Network.FACEBOOK);
        Play(5, First);
        // Puts another person's id beside a token that the network didn't give. At the next start
        // this sign-in has to fail: the level stays 5, the other game stays at 112, and nobody
        // counts as signed in.
        Credentials.Write("FB_LB_INFO", new { token = "guessed", userId = "yui" });
        Begin();
        Assert.Equal((5, 112, Network.NONE), (Game.Level, OnServer(yui).Item1, KaironHelper.LoggedInType));
        Assert.NotEqual(yui, KaironHelper.UserId);
    }

    /// <summary>With a session and a sign-in of his own, and all the ids of another player.</summary>
    [Fact]
    public void Anothers_ids_open_nothing()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        App.Browse = page => ChooseIn(page, "oleh");
        SignIn();
        // Both are read from the files of the second computer, so its sign-in has to come before.
        // They are valid, but for the other person: the requests combine them with the first
        // player's ids, or with the same name at another network.
        string password = Secret("KAIRON_LOGIN_INFO", "password"), token = Secret("GO_LB_INFO", "token");
        (string, object)[] requests =
        [
            ("Login", new { userId = user, password }),
            ("GetSocialId", new { socialType = "GOOGLE", socialId = "marisol", token }),
            ("GetSocialId", new { socialType = "FACEBOOK", socialId = "oleh", token }),
            ("LinkSocialId", new { socialType = "GOOGLE", socialId = "marisol", token, previousId = user }),
            ("UnlinkSocialId", new { socialType = "GOOGLE", socialId = "marisol", token }),
        ];
        // The session is a real one too, so a refusal can't come from a missing key. The answer's
        // text is checked, not its status, and afterwards the first player's game must be as it
        // was.
        using var client = new HttpClient { BaseAddress = Backend.Address,
            DefaultRequestHeaders = { { "apiKey", KaironHelper.SessionKey } } };
        Assert.All(requests, request => Assert.Contains("failure",
            client.PostAsJsonAsync($"/login/{request.Item1}", request.Item2).Result.Content.ReadAsStringAsync().Result));
        Assert.Equal(At(11, First), OnServer(user));

        static string Secret(string file, string name) => Credentials.Read<Dictionary<string, string>>(file)![name];
    }

    /// <summary>The account is the same, so there's nothing to choose.</summary>
    [Fact]
    public void Who_signs_out_plays_on_and_signs_in_again_unasked()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Daily7RewardManager.IsResting = true;
        BallSkins.told.Value = int.MaxValue;
        Start();
        Tap("btnSetting", "btnSignOut", "btnSignOut", "btnOk", "btnClose");
        // Signing out drops only the social sign-in. The account and its id stay, so level 12 is
        // played in the same account, and signing in again finds nothing to choose.
        Assert.Equal((user, false), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn));
        Play(12, First);
        Tap("btnSetting", "btnSave", "btnGoogle", "btnOk");
        Assert.Equal((user, true, At(12, First)), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn, OnServer(user)));
        Assert.Empty(asked);
    }

    /// <summary>With each step of that sign-in another misfortune.</summary>
    [Theory]
    [InlineData(5), InlineData(6), InlineData(7), InlineData(8), InlineData(9), InlineData(10), InlineData(11), InlineData(12)]
    public void Who_has_signed_out_loses_nothing_to_the_next_player(int step)
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        KaironHelper.SocialLogout();
        // Level 12 exists only on this computer when the next person signs in. The sign-in has to
        // bring it to the server before the game is replaced, or it would be lost.
        Backend.Faults["sync"] = Fault.Cut;
        Play(12, First);
        Backend.Faults.Mend();
        App.Browse = page => ChooseIn(page, "oleh");
        // Steps 6, 9 and 12 end with a kill. Even steps cut the connection before the request
        // arrives, odd ones lose the answer: step 9 is a lost answer and a kill, step 10 a cut
        // after which the game goes on.
        bool isKilled = step % 3 == 0;
        Backend.Faults.Begin(step, step % 2 == 0 ? Fault.Cut : Fault.Lost);
        var going = KaironHelper.SocialLogin(Network.GOOGLE);
        Stage.Until(() => going.IsCompleted || isKilled && Backend.Faults[""] != Fault.None);
        if (isKilled) Kill();
        else Settle();
        Backend.Faults.Mend();
        Begin();
        // Whether the sign-in got through depends on the step. Either the first account is still
        // here with its level 12, or another has begun at level 1; the server has the 12 in both
        // cases.
        Assert.Equal((KaironHelper.UserId == user ? 12 : 1, At(12, First)), (Game.Level, OnServer(user)));

        SignIn();
        Assert.Equal((1, 0), (Game.Level, Game.Stars));
        KaironHelper.SocialLogout();
        App.Browse = page => ChooseIn(page, "marisol");
        answer = Choice.SelectServer;
        SignIn();
        Assert.Equal((user, At(12, First)), (KaironHelper.UserId, Game));
    }

    /// <summary>
    /// Until he has chosen, and afterwards with the account that he goes on with. The other one is over where no computer has it any more.
    /// </summary>
    [Theory]
    [InlineData(Choice.None)]
    [InlineData(Choice.SelectClient)]
    [InlineData(Choice.SelectServer)]
    public void Who_has_two_accounts_keeps_his_places(Choice choice)
    {
        Play(40, First);
        string mine = KaironHelper.UserId!;
        var bob = TeamMate.Begin(Backend, "Bob");
        // The account gets a row in the leaderboard and a team with a second member, so that
        // there's something to lose and somebody who can take over as leader.
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("Anna")));
        Assert.Equal(DBErrorCode.None, Stage.Until(TeamDBController.Instance.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false)));
        string team = TeamDBController.Instance.TeamData.UId;
        Assert.Equal(DBErrorCode.None, Stage.Until(bob.JoinTeamAsync(team, "")));
        string[] before = PlacesOf(mine);
        MirraneHelper.Choose = (_, _) =>
        {
            // Checked while the question is open: until the player has chosen, the account must
            // still have its places.
            Assert.Equal(before, PlacesOf(mine));
            return Task.FromResult(choice);
        };
        App.Browse = page => ChooseIn(page, "yui");
        SignIn();
        // Only with the server's game does he leave his account, which no computer has then. Its
        // places go, and the team mate becomes leader. With the other two choices he keeps his id,
        // and the mate stays a member.
        bool isGone = choice == Choice.SelectServer;
        Assert.Equal((isGone, isGone ? TeamRank.Leader : TeamRank.Member),
            (KaironHelper.UserId != mine, Backend.InTurn(() => Backend.Get<Teams>().RankIn(team, "Bob"))));
        Assert.Equal(isGone ? [] : before, PlacesOf(mine));
        // Before the choice there are two games, his own and the one at level 112. Without a
        // choice both stay; after either choice only the one he goes on with is left.
        Assert.Equal(choice == Choice.None ? 2 : 1, Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").All.Count));
        bob.Forget();

        string[] PlacesOf(string user) => Backend.InTurn(() => Backend.Store.Rows(
            "SELECT kind FROM record WHERE kind IN ('leaderboard player', 'team member', 'game') AND key = $1",
            static row => row.GetString(0), user).ToArray());
    }

    /// <summary>He's told that it didn't work, and so it hasn't.</summary>
    [Fact]
    public void Who_signs_in_but_cannot_be_synced_is_signed_out_again()
    {
        Play(11, First);
        DatasyncPopup.Open().Forget();
        Stage.Seconds(1);
        // Only the sync fails, while the login before it works. So the game has to take back a
        // sign-in that had already succeeded, instead of leaving the player signed in with an
        // unsynced game.
        Backend.Faults["sync"] = Fault.Failing;
        Stage.Tap("btnGoogle");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignErrorPopup && !PopupManager.IsChanging);
        Assert.False(KaironHelper.IsSocialLoggedIn);
        Backend.Faults.Mend();
        Stage.Tap("btnAgain");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignResultPopup && !PopupManager.IsChanging);
        Assert.Equal((At(11, First), true), (Game, KaironHelper.IsSocialLoggedIn));
    }

    /// <summary>Nothing has gone wrong: he's back where he was.</summary>
    [Fact]
    public void Who_closes_the_choice_is_offered_to_sign_in_again()
    {
        App.Browse = page => ChooseIn(page, "yui");
        // The real chooser takes the place of the constructor's, because its popup is what's
        // tested. The first btnClose is tapped in it, and must lead back to the popup with the
        // sign-in, not out of it.
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Play(11, First);
        Start();
        DatasyncPopup.Open().Forget();
        Tap("btnGoogle", "btnClose");
        Assert.Equal((nameof(DatasyncPopup), false), (GameFlow.Popup, KaironHelper.IsSocialLoggedIn));
        Tap("btnGoogle", "btnServer", "btnConfirm", "btnOk");
        Assert.Equal(112, Game.Level);
    }

    [Fact]
    public void Who_signs_in_while_the_game_logs_in_has_to_wait_only()
    {
        // The login is only started here, not awaited, and is slowed to half a second. The sign-in
        // thus comes in the middle of it and has to wait for it instead of failing.
        BeginGame();
        ServerTime.Instance.Set(Clock.UtcNow);
        (Backend.Faults.SlowSeconds, Backend.Faults["login"]) = (0.5, Fault.Slow);
        KaironHelper.InitAsync().Forget();
        Assert.Equal(LoginResult.Success, SignIn());
    }

    [Fact]
    public void Gifts_for_an_account_come_with_the_sign_in()
    {
        YulfenHelper.Register();
        SignIn();
        KaironHelper.SocialLogout();
        // The gifts are loaded before one is sent, so the list is empty and only the second
        // sign-in can bring the gift. The id still names the account after the sign-out.
        Stage.Until(YulfenHelper.Load());
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        SignIn();
        Stage.Until(() => YulfenHelper.Items.Length == 1);
        // The gift was listed on the first computer but not received, so it's still to be had.
        // Here it comes only once the sign-in has changed to the account it was sent to.
        Use(Second);
        Play(2, Second);
        Daily7RewardManager.IsResting = true; // no other gift comes first
        Start();
        answer = Choice.SelectServer;
        Tap("btnSetting", "btnSave", "btnGoogle", "btnOk", "btnClose");
        Stage.Until(() => PopupManager.CurrentPopup is ReceiveItemsPopup);
    }

    [Theory]
    [InlineData("", LoginResult.NativeLoginFail)]
    [InlineData("minjun", LoginResult.NativeLoginFail)]
    [InlineData("tobi", LoginResult.NativeLoginFail)]
    public void Who_is_not_signed_in_plays_on(string person, LoginResult result)
    {
        App.Browse = page => ChooseIn(page, person);
        Play(5, First);
        var cancel = new CancellationTokenSource();
        var login = KaironHelper.SocialLogin(Network.GOOGLE, cancel.Token);
        // The second lets the login get going before it's cancelled, which is done for one of the
        // three only; the others have to end by themselves. In all three the game stays, and
        // another sign-in is possible.
        Stage.Seconds(1);
        if (person == "tobi") cancel.Cancel();
        Assert.Equal(result, Stage.Until(login));
        Assert.Equal((At(5, First), true), (Game, KaironHelper.IsReadyToSocialLogin));
    }

    [Fact]
    public void A_deleted_account_leaves_nothing_anywhere()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        answer = Choice.SelectServer;
        SignIn();
        // Puts the account into the leaderboard, so that the deletion has more to remove than the
        // game.
        Assert.True(Stage.Until(LeaderboardDataHelper.UploadAsync("Anna")));
        Assert.True(Stage.Until(KaironHelper.DeleteUser()).IsOk);
        // Looks for the id in the kind, key and content of the records, so a mention inside
        // somebody else's record is found as well. Records of accounts are left out.
        Assert.DoesNotContain(Backend.Store.Rows("SELECT kind || key || json FROM record WHERE kind <> 'account'",
            static row => row.GetString(0)), row => row.Contains(user));

        // The other computer hears of it while the game loads, says so until the player has read it, and begins anew.
        SitDownAt(First);
        BeginGame();
        Platform.IsTOSAgreed = true;
        Startup.Start();
        Stage.Until(() => PageManager.CurrentPage != null && !PageManager.IsChanging);
        Stage.Until(() => PopupManager.CurrentPopup is LastWordPopup && !PopupManager.IsChanging);
        Stage.Tap("btnOk");
        Stage.Until(() => App.IsQuitting);
        BeginGame();
        // Comes before the login in Begin, so that the next start gets a new account and an empty
        // game rather than trying the deleted one again.
        AccountRemover.CheckAccountDeletion();
        Begin();
        Assert.Equal((1, 0), (Game.Level, Game.Stars));
        Assert.NotEqual(user, KaironHelper.UserId);
    }

    [Fact]
    public void Who_deletes_his_account_while_another_computer_starts_hears_of_it_there_at_once()
    {
        Start();
        // Plays the other computer: a client with a second session for the same account, opened
        // directly in the services.
        using var elsewhere = new HttpClient { BaseAddress = Backend.Address,
            DefaultRequestHeaders = { { "apiKey", Backend.InTurn(() => Backend.Sessions.Open(KaironHelper.UserId!)) } } };
        Assert.True(Stage.Until(elsewhere.PostAsync("/login/DeleteId", null)).IsSuccessStatusCode);
        // Playing makes the game send something, and so it meets the deleted account.
        Play(2, First);
        Stage.Until(() => PopupManager.CurrentPopup is LastWordPopup, atMost: 5);
    }

    /// <summary>From the settings to the next start, past whatever isn't a clear yes.</summary>
    [Fact]
    public void Only_who_says_it_twice_deletes_his_account()
    {
        Play(5, First);
        string user = KaironHelper.UserId!;
        Daily7RewardManager.IsResting = true;
        Start();
        Tap("btnSetting", "btnDeleteAccount");
        // One of the two notices is not enough: the button to agree may appear only after both
        // have been tapped.
        Stage.Tap("dataNotice");
        Assert.False(IsOffered("btnAgree"));
        Stage.Tap("subscribeNotice");
        // The word counts only in capitals, so the small e is refused, while a digit and a space
        // typed among the capitals do no harm. After the wrong word the test goes back one step,
        // where the next round agrees again.
        foreach (var (typed, isRight) in ((string, bool)[])[("DELETe", false), ("DE1L ETE", true)])
        {
            Tap("btnAgree");
            Stage.Type(typed);
            Stage.Frames(2);
            Assert.Equal(isRight, IsOffered("btnDelete"));
            if (!isRight) Tap("btnBack");
        }
        Tap("btnDelete", "btnOk");
        Assert.True(App.IsQuitting);

        BeginGame();
        AccountRemover.CheckAccountDeletion();
        Begin();
        Assert.Equal((1, 0), (Game.Level, Game.Stars));
        Assert.NotEqual(user, KaironHelper.UserId);

        // The pattern is false for a button that doesn't exist as well as for one that isn't live.
        static bool IsOffered(string button) => Engine.World.Find(button) is { IsLive: true };
    }

    [Fact]
    public void An_account_stays_while_a_part_of_it_cannot_be_deleted()
    {
        Play(11, First);
        string user = KaironHelper.UserId!;
        // One part of the deletion fails, so the whole must be reported as failed. The fault isn't
        // mended before the next start, which still has to log in to the same account.
        Backend.Faults["app_v5"] = Fault.Failing;
        Assert.False(Stage.Until(KaironHelper.DeleteUser()).IsOk);
        Begin();
        Assert.Equal((user, true), (KaironHelper.UserId, KaironHelper.IsReady));
    }

    /// <summary>Another game on the machine may have had the services last time.</summary>
    [Fact]
    public void Services_that_do_not_know_the_account_get_all_of_the_game()
    {
        Play(11, First);
        string user = KaironHelper.UserId!;
        // The id and password that the computer keeps mean nothing to the new services. It gets a
        // new account, and its whole game has to be sent, not only what changed since the last
        // sync.
        ChangeServices();
        Begin();
        Assert.NotEqual(user, KaironHelper.UserId);
        Assert.Equal((At(11, First), At(11, First)), (Game, OnServer(KaironHelper.UserId!)));
    }

    [Fact]
    public void A_session_that_ended_is_followed_by_another_for_who_knows_the_password()
    {
        Play(11, First);
        string key = KaironHelper.SessionKey!;
        Stage.Seconds(61);
        // Ends the session on the server only; the game still holds the key and learns of it with
        // its next request. Level 13 is played after the key has changed, to show that the new
        // session is good for uploads.
        Backend.InTurn(() => Backend.Sessions.End(KaironHelper.UserId!));
        Play(12, First);
        Stage.Until(() => KaironHelper.SessionKey != key);
        Play(13, First);
        Assert.Equal(At(13, First), OnServer(KaironHelper.UserId!));

    }

    /// <summary>His game goes on in any case: with the same account where his sign-in proves that it's his.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_refused_finds_a_way_in(bool isSignedIn)
    {
        Play(11, First);
        if (isSignedIn) SignIn();
        string user = KaironHelper.UserId!;
        // The stored password is wrong from here on. Without a social sign-in, a new account takes
        // over the game and the player is to be told; with one, the same account is found again
        // and there's nothing to tell.
        Credentials.Write("KAIRON_LOGIN_INFO", new { userId = user, password = "not the right one" });
        // The second start shows that the way in was kept, and that it leads to the same state as
        // the first one did.
        for (int start = 0; start < 2; start++)
        {
            Begin();
            Assert.Equal((isSignedIn, !isSignedIn, isSignedIn),
                (KaironHelper.UserId == user, LostAccount.IsToTell, KaironHelper.IsSocialLoggedIn));
            // Holds for the new account as well: the game has been sent there in full.
            Assert.Equal((At(11, First), At(11, First)), (Game, OnServer(KaironHelper.UserId!)));
        }
        if (!isSignedIn) Assert.Equal(LoginResult.Success, SignIn());
        Assert.Empty(asked);
    }

    /// <summary>However often another computer comes and goes, this one's password stays good.</summary>
    [Fact]
    public void Nobody_is_locked_out_by_another_computer()
    {
        answer = Choice.SelectServer;
        SignIn();
        string user = KaironHelper.UserId!;
        Use(Second);
        // In rounds with an even number the second computer signs in to the first one's account,
        // in odd rounds to another. Each of these sign-ins could affect the password that the
        // first computer keeps.
        for (int i = 0; i < 42; i++)
        {
            App.Browse = page => ChooseIn(page, i % 2 == 0 ? "marisol" : "oleh");
            Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
            Assert.Equal(i % 2 == 0, user == KaironHelper.UserId);
            KaironHelper.SocialLogout();
        }
        // From now on a browser is an error, so the first computer has to get in with what it has
        // stored.
        App.Browse = _ => throw new InvalidOperationException("nobody has to sign in again");
        Use(First);
        Assert.Equal((user, true), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"userId\": \"a1b2")]
    public void A_damaged_key_to_the_account_has_a_copy(string damage)
    {
        string user = KaironHelper.UserId!, file = Path.Combine(Folders.Data, "credentials", "KAIRON_LOGIN_INFO");
        // The file is overwritten, either with nothing or with text that breaks off in the middle.
        // The login has to use the copy and put the damaged text aside under .old.
        File.WriteAllText(file, damage);
        Begin();
        Assert.Equal((user, damage), (KaironHelper.UserId, File.ReadAllText($"{file}.old")));
        // A missing file is the other case: the copy must still be good after it has been used
        // once.
        File.Delete(file);
        Begin();
        Assert.Equal(user, KaironHelper.UserId);
    }

    [Fact]
    public void A_disk_that_refuses_everything_keeps_nobody_out()
    {
        string user = KaironHelper.UserId!, file = Path.Combine(Folders.Data, "credentials", "KAIRON_LOGIN_INFO");
        File.WriteAllText(file, "");
        // Directories with something in them now have the names that are used for saving, so files
        // can't be written or moved there. The login has to succeed although nothing can be
        // repaired on the disk.
        foreach (string end in (string[])[".old", ".new", ".copy.new"]) Directory.CreateDirectory(Path.Combine(file + end, "refused"));
        Begin();
        Assert.Equal((user, true), (KaironHelper.UserId, KaironHelper.IsReady));
    }

    /// <summary>Two folders are two players, in turns and side by side, whichever of their games has the usual port.</summary>
    [Fact]
    public void Games_of_one_machine_keep_to_themselves()
    {
        var before = Backend;
        // Two services, each with a data folder of its own. Their players use the folders 3 and 4,
        // away from the constructor's first computer.
        Backend[] own = [.. new[] { First, Second }
            .Select(i => Task.Run(() => Backend.StartOwn(Path.Combine(home, $"{GetHashCode()}", $"own{i}"))).Result)];
        string?[] users = [null, null];
        foreach (int level in (int[])[5, 6, 7])
            foreach (int i in (int[])[0, 1])
            {
                // The services are changed before the folder, because Use logs in at once. In the
                // first round there's nothing to compare; in the second, the player with index 0
                // must find At(5, 0), which is (5, 8, 500).
                Backend = own[i];
                Use(i + 3);
                if (users[i] != null) Assert.Equal((users[i], At(level - 1, i)), (KaironHelper.UserId, Game));
                users[i] = KaironHelper.UserId;
                Play(level, i);
            }
        Assert.NotEqual(users[0], users[1]);
        Assert.Empty(asked);
        foreach (var services in own)
        {
            // EndServices works on the current services, so each is made current first. At the end
            // the test's own are put back for Dispose.
            Backend = services;
            EndServices();
        }
        Backend = before;
    }

    /// <summary>
    /// He plays with his own services, then with a friend's, then with his own again. They have nothing to do with each other.
    /// </summary>
    [Fact]
    public void With_other_services_a_player_has_another_account()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        var own = Backend;
        Backend = BeginServices();
        // The name of the home changes together with the services. Under the other name the same
        // folder gets another account, without the sign-in.
        Server.HomeName = "friend";
        Begin();
        Play(12, First);
        Assert.Equal((At(12, First), false, false),
            (OnServer(KaironHelper.UserId!), KaironHelper.UserId == user, KaironHelper.IsSocialLoggedIn));
        EndServices();
        (Backend, Server.HomeName) = (own, "");
        Begin();
        // Back home, the first id and its sign-in are there again. The level 12 played at the
        // friend's has come along in the folder and is sent to the own account, without a
        // question.
        Assert.Equal((user, true, At(12, First)), (KaironHelper.UserId, KaironHelper.IsSocialLoggedIn, OnServer(user)));
        Assert.Empty(asked);
    }

    [Fact]
    public void Who_signs_out_sees_as_whom()
    {
        SignIn();
        DatasyncSignOutPopup.Open().Forget();
        Stage.Seconds(1);
        string[] texts = [.. Engine.World.All<Label>().Select(label => label.Text)];
        // The name and address are those which the sign-in brought. Single also demands that
        // there's just one picture from the web.
        Assert.Contains("Marisol Vega", texts);
        Assert.Contains("marisol@example.com", texts);
        Stage.Until(() => Engine.World.All<WebPicture>().Single().IsThere);
    }

    [Fact]
    public void An_unlinked_social_account_begins_anew_elsewhere()
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!;
        // Unlike a sign-out, this frees the social account on the server. The first computer keeps
        // its account and game, while the second signs in as if the person had never played: a
        // plain Success, at level 1.
        Assert.True(Stage.Until(KaironHelper.DisconnectSocialLogin()));
        Begin();
        Assert.Equal((At(11, First), user, false), (Game, KaironHelper.UserId, KaironHelper.IsSocialLoggedIn));
        Use(Second);
        Assert.Equal(LoginResult.Success, SignIn());
        Assert.Equal(1, Game.Level);
    }

    /// <summary>
    /// The order counts: everything from LaterGame on needs a game played elsewhere, and the test
    /// below picks these with a comparison.
    /// </summary>
    public enum Found { Nobody, NoGame, ThisGame, LaterGame, AnotherGame, HalfAGame }

    [Theory]
    [InlineData(Found.Nobody, Choice.None, SyncResult.Fail, 11, 11)]
    [InlineData(Found.NoGame, Choice.None, SyncResult.Success, 11, 11)]
    [InlineData(Found.ThisGame, Choice.None, SyncResult.Success, 11, 11)]
    [InlineData(Found.LaterGame, Choice.None, SyncResult.Success, 20, 20)]
    [InlineData(Found.AnotherGame, Choice.SelectClient, SyncResult.Success, 12, 12)]
    [InlineData(Found.AnotherGame, Choice.SelectServer, SyncResult.Success, 20, 20)]
    [InlineData(Found.AnotherGame, Choice.Error, SyncResult.Fail, 12, 20)]
    [InlineData(Found.HalfAGame, Choice.None, SyncResult.Fail, 11, 20)]
    public void A_sync_ends_with_one_game_or_changes_nothing(Found found, Choice choice, SyncResult result, int level, int onServer)
    {
        // Both sides begin with level 11. LaterGame changes only the server, so its 20 is taken
        // unasked. AnotherGame also takes this computer to 12 unheard, so 12 and 20 conflict and
        // the answer decides. HalfAGame lacks the wallet and must not replace the whole game here:
        // 11 stays here and 20 there.
        Play(11, First);
        answer = choice;
        if (found == Found.Nobody) Backend.Faults[""] = Fault.Cut;
        if (found == Found.NoGame) Backend.InTurn(() => Backend.Get<Sync>().Forget(KaironHelper.UserId!));
        if (found == Found.AnotherGame) PlayAlone(12);
        if (found >= Found.LaterGame) PlayElsewhere(20, isWhole: found != Found.HalfAGame);
        if (found == Found.HalfAGame) MirraneHelper.Choose = DataConflictResolver.Execute;
        Assert.Equal(result, Stage.Until(MirraneHelper.Sync()));
        Settle();
        Assert.Equal((level, onServer), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }

    /// <summary>While the game loads; he's asked in the lobby, and told there what he goes on with.</summary>
    [Fact]
    public void Who_finds_two_games_at_the_start_chooses_one()
    {
        Play(11, First);
        SignIn();
        // Level 12 is known only here and level 20 only to the server, so the sync at the start
        // finds a conflict. The choice has to change the level that the lobby offers, too, not
        // only the data.
        PlayAlone(12);
        PlayElsewhere(20);
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Start();
        Tap("btnServer", "btnConfirm");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignResultPopup);
        Tap("btnOk");
        Assert.Equal((At(20, Second), "LEVEL - 20"), (Game, GameFlow.NextLevel));
    }

    [Fact]
    public void Who_buys_something_in_the_lobby_is_offered_to_save_his_game()
    {
        var flow = new GameFlow(cleared: 5);
        flow.Stage.Until(() => KaironHelper.IsReady);
        flow.Tap(nameof(IconStarterKit));
        flow.Await(nameof(StarterKitPopup));
        flow.Tap("btnBuy");
        flow.Await(nameof(DatasyncPopup));
        flow.Tap("btnClose");
        flow.Await(null);
        // Gives the offer the time to come a second time, which it must not.
        flow.Stage.Seconds(1);
        Assert.Null(GameFlow.Popup);
    }

    /// <summary>What he has bought there isn't for sale here any more.</summary>
    [Fact]
    public void An_open_lobby_follows_the_player_who_plays_elsewhere()
    {
        Server.HomeName = "friends";
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Daily7RewardManager.IsResting = true;
        BallSkins.told.Value = int.MaxValue;
        Play(11, First);
        Start();
        // The first sync has to be over. Otherwise it could bring the later game, and the test
        // would say nothing about a lobby that's already open.
        Stage.Until(() => LoadingHandler.IsInitSyncComplete && IsQuiet);
        // Play waits until level 12 has arrived, so the 20 that follows is a later game and not a
        // conflict.
        Play(12, First);
        PlayElsewhere(20);
        Stage.Until(() => Game == At(20, Second) && GameFlow.NextLevel == "LEVEL - 20", atMost: 60);
    }

    /// <summary>Neither computer has heard yet what was bought at the other. Only one of the two games goes on.</summary>
    [Fact]
    public void What_is_sold_once_is_given_once_to_who_buys_it_at_two_computers()
    {
        Play(11, First);
        SignIn();
        Use(Second);
        answer = Choice.SelectServer;
        SignIn();
        MirraneHelper.Choose = DataConflictResolver.Execute;
        // The second computer buys while its connection is cut, so the first one knows nothing of
        // it when it buys the same. Each of them holds a purchase that the other hasn't seen.
        Backend.Faults[""] = Fault.Cut;
        BuyKit();
        Backend.Faults.Mend();
        Use(First);
        BuyKit();
        // Level and stars are those of level 11, and the coins are 1101 plus those of one kit. If
        // the two purchases were added up, the kit's coins would be in there twice and the count
        // would be 2.
        var bought = (11, 20, At(11, First).Item3 + CoffreyInstance.GetShopItemByID(StarterKitManager.Kit)!.Coins);
        // The second computer comes first, since its purchase is still unknown to the server. Then
        // the first has to agree with it.
        foreach (int computer in (int[])[Second, First])
        {
            Use(computer);
            Assert.Equal((bought, bought, 1), (Game, OnServer(KaironHelper.UserId!), PurchaseManager.BuyCount));
        }

        void BuyKit()
        {
            // Must hold on both computers: the offer is still open on the second one to buy,
            // because the first purchase wasn't heard of.
            Assert.True(StarterKitManager.CanShow());
            Assert.True(PurchaseManager.Buy(StarterKitManager.Kit, "iap", settle: StarterKitManager.SetBuy));
            Stage.Until(MirraneHelper.SendLast());
        }
    }

    /// <summary>The settings are also on the pages of events, where another game may have no place.</summary>
    [Fact]
    public void Who_signs_in_away_from_the_lobby_finds_his_game_there()
    {
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Play(40, First);
        Start();
        PageManager.Change(nameof(EventLevelPage), GAME_MODE.NORMAL);
        Tap("btnPause", "btnSave", "btnGoogle", "btnServer", "btnConfirm", "btnOk", "btnClose");
        Assert.Equal((nameof(MainPage), "LEVEL - 112"), (GameFlow.Page, GameFlow.NextLevel));
        Settle();
        // The season and the leaderboard have to belong to the game signed in to. Its score there
        // is 111, the number of levels cleared by somebody at level 112.
        Assert.NotEqual(-1, GoldenCupManager.GetSeasonNumber());
        Assert.Equal(111, Stage.Until(LeaderboardDataHelper.GetLeaderboardData(LeaderboardGroup.Players,
            isLocal: false))!.Single(row => row.IsMine).Score);
    }

    [Fact]
    public void Who_starts_without_a_network_has_everything_soon_after_it_is_back()
    {
        // Sent while the services can still be reached, so that a gift is waiting when the network
        // comes back.
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        UpdatePopup.seen.Value = int.MaxValue;
        Platform.IsTOSAgreed = true;
        BeginGame();
        // The address is replaced with one where nobody answers, before the start-up begins, and
        // is put back later. The lobby has to finish loading without it.
        var alive = Server.Home;
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        Startup.Start();
        Stage.Until(() => LoadingHandler.IsInitSyncComplete && !GlobalNetworkChecker.IsReachable);
        Play(11, First);
        Server.Home = alive;
        // Nothing is called to make this happen: login, time, gifts and season all have to be made
        // up for by the game itself, and then the level played offline has to be sent.
        Stage.Until(() => KaironHelper.IsReady && ServerTime.Instance.IsValidServerTime
            && YulfenHelper.Items.Length > 0 && GoldenCupManager.GetSeasonNumber() >= 0);
        Stage.Until(() => OnServer(KaironHelper.UserId!) == At(11, First));
    }

    void Start()
    {
        // Goes through the real start-up, unlike Begin. It returns as soon as a page is there,
        // when the login and the first sync may still be under way, so tests that need them wait
        // for them.
        BeginGame();
        Platform.IsTOSAgreed = true;
        UpdatePopup.seen.Value = int.MaxValue;
        Startup.Start();
        Stage.Until(() => PageManager.CurrentPage != null && !PageManager.IsChanging);
    }

    /// <summary>One after the other, each as soon as it's there.</summary>
    void Tap(params ReadOnlySpan<string> buttons)
    {
        foreach (string name in buttons)
        {
            // Waits until the button exists and nothing is moving, as a tap during a change of
            // popup or page could get lost.
            Stage.Until(() => IsQuiet && Engine.World.All<Button>().Any(button => button.Owner.Name == name));
            Stage.Tap(name);
        }
        // The last tap is waited for as well, so that the test checks the state after its popups
        // have come or gone.
        Stage.Until(() => IsQuiet);
    }

    static bool IsQuiet => !PopupManager.IsChanging && !PageManager.IsChanging && !ScreenLock.IsLock;

    /// <summary>The services tell the time too late, or nobody hears the game at first.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sync_that_failed_is_made_up_for(bool isClockLate)
    {
        Play(11, First);
        BeginGame();
        // Logs in without setting the time and without a sync, unlike Begin. The sync that follows
        // fails for want of the time in one case and of the connection in the other.
        Login();
        if (!isClockLate)
        {
            ServerTime.Instance.Set(Clock.UtcNow);
            Backend.Faults[""] = Fault.Cut;
        }
        Assert.Equal(SyncResult.Fail, Stage.Until(MirraneHelper.Sync()));
        // Both causes are removed, and the test calls no further sync. The game has to notice by
        // itself that one is still due.
        Backend.Faults.Mend();
        ServerTime.Instance.Set(Clock.UtcNow);
        Play(12, First);
        Stage.Until(() => OnServer(KaironHelper.UserId!) == At(12, First));
    }

    /// <summary>While this computer goes on, unaware of it.</summary>
    [Fact]
    public void Nothing_is_sent_over_what_was_played_elsewhere_meanwhile()
    {
        Play(11, First);
        // The server's game moves on without this computer's knowledge. The next upload must not
        // overwrite it, but has to lead to a question.
        PlayElsewhere(20);
        answer = Choice.Error;
        Play(12, First);
        Stage.Until(() => asked.Count > 0);
        // The answer was Error, so both games are left as they are. The next start asks the same
        // again, and only then is the server's game taken.
        Assert.Equal((12, 20), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
        answer = Choice.SelectServer;
        Begin();
        Assert.Equal(At(20, Second), Game);
        Assert.Equal([(12, 20), (12, 20)], asked);
    }

    [Theory]
    [InlineData(Fault.Cut)]
    [InlineData(Fault.Lost)]
    public void A_gift_is_received_once(Fault fault)
    {
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        // This gift belongs to somebody else. It must not be received here, and it's the one
        // record left in the end.
        Post("/gifts/send", new { userId = "somebody else", type = "inventory", itemId = "hammer", itemCount = 5 });
        int hammers = Wallet.GetItemCount("hammer");
        for (int start = 0; start < 3; start++)
        {
            Stage.Until(YulfenHelper.Load());
            // Set after the list has been loaded, so the fault strikes when the gift is received.
            // In the later rounds the connection works.
            Backend.Faults[""] = start == 0 ? fault : Fault.None;
            if (YulfenHelper.Items.Length > 0)
            {
                var receiving = YulfenHelper.ShowDefaultReceiveItemsPopup();
                Stage.Seconds(1);
                Stage.Tap("btnReceive");
                Stage.Until(receiving);
            }
            Settle();
            // What was received is written to the disk before the kill. The gift may still be on
            // the server's list at the next start, and then must not be added again: the sum is
            // three more after each round, not six.
            Preferences.Flush();
            Kill();
            Backend.Faults.Mend();
            Begin();
            Assert.Equal(hammers + 3, Wallet.GetItemCount("hammer"));
        }
        Stage.Until(YulfenHelper.Load());
        Stage.Until(() => CountRecords("gift") == 1);
    }

    /// <summary>Unlike a reward, it takes false progress back.</summary>
    [Theory]
    [InlineData(4, 4, 9)]
    [InlineData(11, 11, 30)]
    [InlineData(1, 1, 0)]
    [InlineData(1000, 21, 40)]
    public void The_makers_can_set_a_players_level(int sent, int level, int stars)
    {
        // Level 21 with 40 stars is where he starts. A level that's sent gives three stars for
        // each one cleared, so 4 makes 9 and 11 makes 30, while 1000 leaves him at 21 with his 40.
        Play(21, First);
        new ItemInfo("1", "inventory", "levelcontrol", "", sent).Find("")?.Invoke();
        Assert.Equal((level, stars), (Game.Level, Game.Stars));
    }

    sealed class Note : BaseUserData
    {
        /// <summary>
        /// The attribute makes the text part of what is compared between two games.
        /// </summary>
        [Compared] public string text = "";
    }

    /// <summary>
    /// A kind of data with several records, each with a number in its key, to test how a failure in
    /// one affects the others.
    /// </summary>
    sealed class Notes() : DataConverterBase<Note>("notes")
    {
        /// <summary>
        /// Record 1 is also in the server's game and gets replaced. Record 3 isn't, so it has to be
        /// gone once that game is taken.
        /// </summary>
        public readonly SortedDictionary<int, string> Kept = new() { [1] = "old", [3] = "only here" };

        public override IReadOnlyList<int> GetAllClientDataIndices() => [.. Kept.Keys];
        public override Note LoadFromClient() => throw new NotSupportedException();
        public override Note LoadFromClient(int index) => new() { text = Kept[index] };
        /// <summary>
        /// Runs before the records are saved. Without it, number 3 would stay from the old game,
        /// and Add would throw for number 1.
        /// </summary>
        public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server) => Kept.Clear();

        /// <summary>
        /// The number is what follows the @, so "notes@1" is kept under 1. Of the records sent by
        /// the test, "notes@x" has no number to parse and "notes@2" has an empty text, so both
        /// throw here.
        /// </summary>
        protected override void SaveToClient(Note data) =>
            Kept.Add(int.Parse(data.Key!.Split('@')[1]),
                data.text != "" ? data.text : throw new InvalidDataException("fails as it should"));
    }

    [Fact]
    public void A_record_that_cannot_be_saved_costs_nothing_else()
    {
        var notes = new Notes();
        // The converter has to be known before the sync, which then has records of it to save.
        MirraneHelper.AddDataConverter(notes);
        Play(11, First);
        PlayElsewhere(20, more:
            [("notes@1", """{"text":"new"}"""), ("notes@2", """{"text":""}"""), ("notes@x", "{}"), ("notes@4", "damaged")]);
        answer = Choice.SelectServer;
        Assert.Equal(SyncResult.Success, Stage.Until(MirraneHelper.Sync()));
        // Three of the four notes fail: one for its text, one for its key and one because it isn't
        // JSON. The good one and the whole game must arrive all the same.
        Assert.Equal((At(20, Second), (1, "new")), (Game, notes.Kept.Select(note => (note.Key, note.Value)).Single()));
    }

    // ---- Copies of his folder ----

    /// <summary>
    /// They have the computer's id and password, and what the server had then. An old one follows the later game; what is played in both at
    /// once are two.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_goes_on_in_a_copy_loses_nothing(bool areSideBySide)
    {
        Play(5, First);
        // The copy is made from the disk, so what is still in memory has to be written first.
        Preferences.Flush();
        // This is the folder which Use opens for the second computer, and it must not have been
        // used before, since the files are copied without overwriting.
        string one = Folders.Data, copy = Path.Combine(home, $"{GetHashCode()}", $"{Second}");
        foreach (string file in Directory.GetFiles(one, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(copy, Path.GetRelativePath(one, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        if (!areSideBySide) Play(11, First);
        Use(Second);
        // The copy holds level 5. If the first folder has gone on to 11, the copy follows it
        // unasked; otherwise it's still at 5.
        Assert.Equal(areSideBySide ? 5 : 11, Game.Level);
        if (!areSideBySide) return;
        // The later game comes under the same device id as the copy's. The id alone therefore
        // can't show that a game is this computer's own, and the copy's level 6 has to lead to a
        // question.
        PlayElsewhere(11, device: MirraneHelper.DeviceId);
        Play(6, Second);
        Stage.Until(() => asked.Count > 0);
        Assert.Equal((6, 11), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }

    void PlayElsewhere(int level, bool isWhole = true, string device = "elsewhere", params (string Name, string Json)[] more)
    {
        // Writes a game into the services for the current account, as if another device had sent
        // it, so there must be a login before. Level 20 gives index 19, 38 stars and 2002 coins,
        // the same as At(20, Second). Records in `more` replace those of the same name.
        Dictionary<string, string> records = new()
        {
            ["gamedata"] = Json.Compact.Write(new UserGameData { lastLevelIndex = level - 1,
                starCounts = [.. Enumerable.Repeat(2, level - 1)] }),
        };
        if (isWhole) records["walletdata"] = $"""["coin", {level * 100 + Second}]""";
        foreach (var (name, json) in more) records[name] = json;
        Backend.InTurn(() => Backend.Get<Sync>().Put(KaironHelper.UserId!, device, records, DateTime.UtcNow));
    }

    // ---- Whatever happens between two steps ----

    /// <summary>
    /// Each step with another misfortune: the connection breaks before or after it, and the game goes on without or is killed there.
    /// </summary>
    public static TheoryData<string, Choice, int, Fault, bool> Breaks() => [.. AllBreaks().Where(static (_, i) => i % 7 == 0)];

    /// <summary>
    /// The four ways have 18 steps together, and with two faults and two endings that makes 72
    /// cases. Breaks takes every seventh, which is 11. As 7 and 4 have no common divisor, these 11
    /// still meet all four combinations of fault and ending.
    /// </summary>
    public static IEnumerable<(string Way, Choice Choice, int Step, Fault Fault, bool IsKilled)> AllBreaks() =>
        from way in ((string Name, Choice Choice, int Steps)[])
        [
            ("sign in", Choice.SelectServer, 6), ("sign in", Choice.SelectClient, 6),
            ("sync", Choice.SelectServer, 3), ("sync", Choice.SelectClient, 3),
        ]
        from step in Enumerable.Range(1, way.Steps)
        from fault in (Fault[])[Fault.Cut, Fault.Lost]
        from isKilled in (bool[])[false, true]
        select (way.Name, way.Choice, step, fault, isKilled);

    /// <summary>For whoever changes how accounts and records come and go: dotnet test ... -- --explicit only.</summary>
    [Fact(Explicit = true)]
    public void Two_games_are_never_mixed_whatever_breaks()
    {
        foreach (var (way, choice, step, fault, isKilled) in AllBreaks())
        {
            // Each case needs fresh folders and chooser, so it gets an instance of its own,
            // disposed before the next. Its home is the folder that the outer instance is using,
            // to which its Dispose goes back.
            using var player = new AccountTests();
            player.Two_games_are_never_mixed(way, choice, step, fault, isKilled);
        }
    }

    [Theory]
    [MemberData(nameof(Breaks))]
    public void Two_games_are_never_mixed(string way, Choice choice, int step, Fault fault, bool isKilled)
    {
        Play(11, First);
        SignIn();
        string user = KaironHelper.UserId!, social = Path.Combine(Folders.Data, "credentials", "GO_LB_INFO");
        Use(Second);
        // The second computer hasn't signed in yet, so there's no such file and the copy succeeds;
        // its folder exists since the login in Use.
        File.Copy(social, Path.Combine(Folders.Data, "credentials", "GO_LB_INFO"));
        Play(20, Second);
        if (way != "sign in")
        {
            // For a sync, both computers first share the account. Then the second plays to 20
            // unheard and the first goes on to 12, which gives one account with two games. The
            // last Use leaves out the sync, because that's the one to be broken.
            answer = Choice.SelectServer;
            SignIn();
            Backend.Faults[""] = Fault.Cut;
            Play(20, Second);
            Backend.Faults.Mend();
            Use(First);
            Play(12, First);
            Use(Second, willSync: false);
        }
        answer = choice;
        // What was played up to here has to survive a kill, so that only the broken step can be to
        // blame for a loss.
        Preferences.Flush();
        Backend.Faults.Begin(step, fault);
        // The two tasks have different results, so the conditional needs their common base class.
        // The results aren't looked at: it's the state after the next start that counts.
        var going = way == "sign in" ? KaironHelper.SocialLogin(Network.GOOGLE) : (Task)MirraneHelper.Sync();
        // Nobody tells the game that the browser has failed.
        Stage.Until(() => going.IsCompleted || isKilled && Backend.Faults[""] != Fault.None, atMost: 700);
        // A killed game is stopped once the fault has struck, or when the step lies beyond the
        // last request and the work is done. Otherwise the game gets to finish whatever it makes
        // of the fault.
        if (isKilled) Kill();
        else Settle();
        Backend.Faults.Mend();
        Begin();
        (int, int, int)[] whole = [At(11, First), At(12, First), At(20, Second)];
        // Here and on the server, only complete games are allowed, and both have to be the same
        // one. A level of one game with the coins of another, such as (20, 38, 1201), is in no
        // place of this list.
        Assert.Contains(Game, whole);
        Assert.Equal(Game, OnServer(KaironHelper.UserId!));
        Assert.Contains(OnServer(user), whole);
        // Who chose the server's game must not find it overwritten by the second computer's. The
        // remainder is the mark in the coins: 1101 and 1201 both give 1, the first computer, while
        // 2002 would give 2.
        if (choice == Choice.SelectServer) Assert.Equal(First, OnServer(user).Item3 % 100);
    }
}
