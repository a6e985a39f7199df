using Zephra.Game.Tests;
using Choice = Zephra.ResolveDataConflictResult;

namespace Zephra.Backends.Tests;

/// <summary>Which game goes on where the computer and the services have different ones.</summary>
public class SyncTests : TwoComputers
{
    [Fact]
    public void A_player_goes_on_at_his_second_computer_and_back()
    {
        Play(11, First);
        Assert.Equal(LoginResult.Success, SignIn());
        string? user = KaironHelper.UserId;

        Use(Second);
        Assert.NotEqual(user, KaironHelper.UserId);
        answer = Choice.SelectServer;
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, SignIn());
        Assert.Equal((user, At(11, First)), (KaironHelper.UserId, Game));
        Play(12, Second);
        Begin();
        Assert.Equal((user, At(12, Second)), (KaironHelper.UserId, Game));

        // The first computer has missed it, and then both play without a network.
        Use(First);
        Assert.Equal(At(12, Second), Game);
        Backend.Faults[""] = Fault.Cut;
        Play(13, First);
        Use(Second);
        Play(20, Second);
        Backend.Faults.Mend();
        Use(First);
        Assert.Equal(At(13, First), OnServer(user!));
        answer = Choice.SelectClient;
        Use(Second);
        Assert.Equal((At(20, Second), At(20, Second)), (Game, OnServer(user!)));
        Assert.Equal([(1, 11), (20, 13)], asked);
    }

    /// <summary>And sits at the first computer again.</summary>
    void SignInAtBoth()
    {
        SignIn();
        Use(Second);
        answer = Choice.SelectServer;
        SignIn();
        Use(First);
        asked.Clear();
    }

    [Fact]
    public void A_lost_answer_makes_no_second_game()
    {
        SignInAtBoth();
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

    /// <summary>
    /// One change has arrived unheard, and the next one under the same mark hasn't. Meanwhile he plays at the other computer.
    /// </summary>
    [Fact]
    public void What_is_played_after_a_lost_answer_is_not_taken_for_known()
    {
        SignInAtBoth();
        Backend.Faults["sync"] = Fault.Lost;
        Play(12, First);
        Backend.Faults["sync"] = Fault.Cut;
        Play(13, First);
        Backend.Faults.Mend();
        Use(Second);
        Play(20, Second);
        answer = Choice.SelectClient;
        Use(First);
        Assert.Equal([(13, 20)], asked);
        Assert.Equal((At(13, First), At(13, First)), (Game, OnServer(KaironHelper.UserId!)));
    }

    /// <summary>
    /// The game is open at his other computer, too, which only notes how others do in a league. Only holiday levels there are worth a
    /// question.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Who_has_won_nothing_elsewhere_goes_on_with_what_he_has_won_here(int holidayLevels)
    {
        Play(11, First);
        SignInAtBoth();
        PlayAlone(12);
        Use(Second);
        StarLeagueManager.SetLastRankingRank(7);
        Root.Data.christmas.ClearFirst(holidayLevels);
        Stage.Until(MirraneHelper.SendLast());
        answer = Choice.SelectClient;
        Use(First);
        Assert.Equal(holidayLevels > 0, asked.Count > 0);
        Assert.Equal((At(12, First), At(12, First)), (Game, OnServer(KaironHelper.UserId!)));
    }

    [Theory]
    [InlineData(Choice.SelectClient, 12)]
    [InlineData(Choice.SelectServer, 20)]
    public void Who_has_answered_is_not_asked_again_since_the_other_computer_notes_something(Choice choice, int level)
    {
        Play(11, First);
        PlayAlone(12);
        PlayElsewhere(20);
        MirraneHelper.Choose = (device, server) =>
        {
            asked.Add((device.Level, server.Level));
            PlayElsewhere(20);
            return Task.FromResult(choice);
        };
        Begin();
        Assert.Equal([(12, 20)], asked);
        Assert.Equal((level, level), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }

    /// <summary>He's told of a game that was open elsewhere only in the lobby, but what he wins before that is safe at once.</summary>
    [Fact]
    public void What_is_won_away_from_the_lobby_does_not_wait_for_it()
    {
        Server.HomeName = "friends";
        Daily7RewardManager.IsResting = true;
        Play(11, First);
        Start();
        Stage.Until(() => LoadingHandler.IsInitSyncComplete && IsQuiet);
        Tap("btnSetting");
        Settle();
        string user = KaironHelper.UserId!;
        Backend.InTurn(() => Backend.Get<Sync>().Put(user, "elsewhere",
            new Shelf<Sync.Game>(Backend.Store, "game").Find(user)!.Records, DateTime.UtcNow));
        StarLeagueManager.SetLastRankingRank(7);
        Stage.Seconds(5);
        Goods.Grant("coin", 100, "");
        Stage.Until(() => OnServer(user) == Game);
        Assert.Empty(asked);
    }

    /// <summary>Its disk was put back under the game, which goes on from where it was.</summary>
    [Fact]
    public void Services_that_forget_half_a_minute_ask_nothing()
    {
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

    /// <summary>What the first computer had told them is gone, and then the player goes on at the second.</summary>
    [Fact]
    public void Services_that_forget_let_the_player_choose_where_another_computer_went_on()
    {
        SignInAtBoth();
        PutServicesBack(() => Play(15, First));
        Use(Second);
        Play(20, Second);
        Use(First);
        Assert.Equal([(15, 20)], asked);
        Assert.Equal((At(20, Second), At(20, Second)), (Game, OnServer(KaironHelper.UserId!)));
    }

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
        PlayAlone(12);
        PlayElsewhere(20);
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Start();
        Tap("btnServer", "btnConfirm");
        Stage.Until(() => PopupManager.CurrentPopup is DatasyncSignResultPopup);
        Tap("btnOk");
        Assert.Equal((At(20, Second), "LEVEL - 20"), (Game, GameFlow.NextLevel));
    }

    /// <summary>What he has bought there isn't for sale here any more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_open_lobby_follows_the_player_who_plays_elsewhere(bool isBack)
    {
        Server.HomeName = "friends";
        MirraneHelper.Choose = DataConflictResolver.Execute;
        Daily7RewardManager.IsResting = true;
        Play(11, First);
        Start();
        Stage.Until(() => LoadingHandler.IsInitSyncComplete && IsQuiet);
        Play(12, First);
        PlayElsewhere(20);
        if (isBack)
        {
            App.Focus(true);
            Stage.Seconds(2);
            Assert.Equal(At(20, Second), Game); // before he can begin an old level
        }
        Stage.Until(() => Game == At(20, Second) && GameFlow.NextLevel == "LEVEL - 20", atMost: 60);
    }

    /// <summary>It leaves no other trace among his goods than that he has bought something.</summary>
    [Fact]
    public void A_season_pass_that_only_this_computer_knows_is_not_lost_unasked()
    {
        Assert.True(PurchaseManager.Buy("adsfree", "iap")); // comes with the first purchase otherwise
        Play(40, First);
        Backend.Faults[""] = Fault.Cut;
        Assert.True(PurchaseManager.Buy(PremiumPassManager.BundleId, "iap"));
        Settle();
        Backend.Faults.Mend();
        PlayElsewhere(41);
        answer = Choice.SelectClient;
        Begin();
        Assert.Equal([(40, 41)], asked);
    }

    /// <summary>In the moment in which it comes, by itself from his other computer or because he has chosen it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_bought_here_is_lost_to_another_game_only_by_choice(bool isSigningIn)
    {
        Play(11, First);
        if (!isSigningIn) PlayElsewhere(20);
        App.Browse = page => ChooseIn(page, "yui");
        MirraneHelper.Choose = (device, server) =>
        {
            asked.Add((device.Level, server.Level));
            return Task.FromResult(isSigningIn && asked.Count == 1 ? Choice.SelectServer : Choice.SelectClient);
        };
        Task going = isSigningIn ? KaironHelper.SocialLogin(LoginBridge.TYPE.GOOGLE) : MirraneHelper.Sync();
        Stage.Until(() => Backend.InTurn(() => new Shelf<Sync.Game>(Backend.Store, "game").All
            .Count(static game => game.Value.Device == MirraneHelper.DeviceId)) == (isSigningIn ? 2 : 1));
        Assert.False(going.IsCompleted);
        Goods.Grant("coin", 500, "");
        Stage.Until(going);
        Assert.Equal((11, 1601), (Game.Level, Game.Coins));
        Assert.Equal(isSigningIn ? [(11, 112), (11, 112)] : [(11, 20)], asked);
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
        Backend.Faults[""] = Fault.Cut;
        BuyKit();
        Backend.Faults.Mend();
        Use(First);
        BuyKit();
        var bought = (11, 20, At(11, First).Item3 + CoffreyInstance.GetShopItemByID(StarterKitManager.Kit)!.Coins);
        foreach (int computer in (int[])[Second, First])
        {
            Use(computer);
            Assert.Equal((bought, bought, 1), (Game, OnServer(KaironHelper.UserId!), PurchaseManager.BuyCount));
        }

        void BuyKit()
        {
            Assert.True(StarterKitManager.CanShow());
            Assert.True(PurchaseManager.Buy(StarterKitManager.Kit, "iap", settle: StarterKitManager.SetBuy));
            Stage.Until(MirraneHelper.SendLast());
        }
    }

    [Fact]
    public void Who_starts_without_a_network_has_everything_soon_after_it_is_back()
    {
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        UpdatePopup.seen.Value = int.MaxValue;
        Platform.IsTOSAgreed = true;
        BeginGame();
        var alive = Server.Home;
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        Startup.Start();
        Stage.Until(() => LoadingHandler.IsInitSyncComplete && !GlobalNetworkChecker.IsReachable);
        Play(11, First);
        Server.Home = alive;
        Stage.Until(() => KaironHelper.IsReady && ServerTime.Instance.IsValidServerTime
            && YulfenHelper.Items.Length > 0 && GoldenCupManager.GetSeasonNumber() >= 0);
        Stage.Until(() => OnServer(KaironHelper.UserId!) == At(11, First));
    }

    /// <summary>The services tell the time too late, or nobody hears the game at first.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sync_that_failed_is_made_up_for(bool isClockLate)
    {
        Play(11, First);
        BeginGame();
        Login();
        if (!isClockLate)
        {
            ServerTime.Instance.Set(Clock.UtcNow);
            Backend.Faults[""] = Fault.Cut;
        }
        Assert.Equal(SyncResult.Fail, Stage.Until(MirraneHelper.Sync()));
        Backend.Faults.Mend();
        ServerTime.Instance.Set(Clock.UtcNow);
        Goods.Grant("coin", 100, "");
        Stage.Until(() => OnServer(KaironHelper.UserId!) == Game);
    }

    [Fact]
    public void What_is_won_while_something_is_sent_follows_by_itself()
    {
        Play(11, First);
        Goods.Grant("coin", 100, "");
        Stage.Until(static () => MirraneHelper.IsUploading);
        Stage.Frames(); // the first 100 are on their way
        Goods.Grant("coin", 100, "");
        Stage.Until(() => OnServer(KaironHelper.UserId!) == Game);
    }

    /// <summary>While this computer goes on, unaware of it.</summary>
    [Fact]
    public void Nothing_is_sent_over_what_was_played_elsewhere_meanwhile()
    {
        Play(11, First);
        PlayElsewhere(20);
        answer = Choice.Error;
        Play(12, First);
        Stage.Until(() => asked.Count > 0);
        Assert.Equal((12, 20), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
        answer = Choice.SelectServer;
        Begin();
        Assert.Equal(At(20, Second), Game);
        Assert.Equal([(12, 20), (12, 20)], asked);
    }

    sealed class Note : BaseUserData
    {
        [Compared] public string text = "";
    }

    sealed class Notes() : DataConverterBase<Note>("notes")
    {
        public readonly SortedDictionary<int, string> Kept = new() { [1] = "old", [3] = "only here" };

        public override IReadOnlyList<int> GetAllClientDataIndices() => [.. Kept.Keys];
        public override Note LoadFromClient() => throw new NotSupportedException();
        public override Note LoadFromClient(int index) => new() { text = Kept[index] };
        public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server) => Kept.Clear();

        protected override void SaveToClient(Note data) =>
            Kept.Add(int.Parse(data.Key!.Split('@')[1]),
                data.text != "" ? data.text : throw new InvalidDataException("fails as it should"));
    }

    [Fact]
    public void A_record_that_cannot_be_saved_costs_nothing_else()
    {
        var notes = new Notes();
        MirraneHelper.AddDataConverter(notes);
        Play(11, First);
        PlayElsewhere(20, more:
            [("notes@1", """{"text":"new"}"""), ("notes@2", """{"text":""}"""), ("notes@x", "{}"), ("notes@4", "damaged")]);
        answer = Choice.SelectServer;
        Assert.Equal(SyncResult.Success, Stage.Until(MirraneHelper.Sync()));
        Assert.Equal((At(20, Second), (1, "new")), (Game, notes.Kept.Select(note => (note.Key, note.Value)).Single()));
    }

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
        Preferences.Flush();
        string one = Folders.Data, copy = Path.Combine(home, $"{GetHashCode()}", $"{Second}");
        foreach (string file in Directory.GetFiles(one, "*", SearchOption.AllDirectories))
        {
            string to = Path.Combine(copy, Path.GetRelativePath(one, file));
            Directory.CreateDirectory(Path.GetDirectoryName(to)!);
            File.Copy(file, to);
        }
        if (!areSideBySide) Play(11, First);
        Use(Second);
        Assert.Equal(areSideBySide ? 5 : 11, Game.Level);
        if (!areSideBySide) return;
        PlayElsewhere(11, device: MirraneHelper.DeviceId);
        Play(6, Second);
        Stage.Until(() => asked.Count > 0);
        Assert.Equal((6, 11), (Game.Level, OnServer(KaironHelper.UserId!).Item1));
    }
}
