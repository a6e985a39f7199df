/*
 * Checks the entry that a player has in the realtime database, and what TeamDBController makes of
 * it. Most tests log in and initialize with Begin, change nodes from the side of the services with
 * Write, and let the stage run until the controller has heard of it. They then compare the
 * controller's data, or what Read finds in the tree. The controller is static, so tests take their
 * listeners and delegates away again.
 */
using System.Text.Json.Nodes;
using QarthModule.TeamRef;
using State = QarthModule.TeamRef.TeamDBController.InitializeState;

namespace Zephra.Backends.Tests;

public sealed class PlayerRegistryTests : TestServices
{
    /// <summary>
    /// Asks for the id each time, so it changes with the account. Tests that need the earlier id
    /// keep a copy.
    /// </summary>
    static string Me => KaironHelper.UserId!;
    static User MyData => TeamDBController.MyData;

    /// <summary>
    /// The login comes first, because the entry is stored under the id of the player who is signed
    /// in.
    /// </summary>
    void Begin()
    {
        Login();
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(State.Initialized, TeamDBController.InitState);
    }

    /// <summary>Writes a node as another service does.</summary>
    void Write(string path, string json) => Backend.InTurn(() => Backend.Get<Tree>().Write((path + "/", JsonNode.Parse(json))));

    /// <summary>
    /// Returns null where the tree has no such node, which the tests use to see that an entry is
    /// gone or was never made.
    /// </summary>
    JsonNode? Read(string path) => Backend.InTurn(() => Backend.Get<Tree>().Read(path + "/"));

    [Fact]
    public void A_player_is_in_the_registry_from_the_first_start_and_hears_what_changes_there()
    {
        Begin();
        Assert.Equal((Me, 0), (MyData.UId, MyData.NameChangeCount));
        Assert.Matches("^Player[1-9][0-9]{3}$", MyData.Name);
        List<User> told = [];
        TeamDBController.OnRewardsValueChanged.OnEventAction += told.Add;
        // The second count is 4294967301, which is 2^32 + 5, and arrives as 5 in a 32-bit number.
        // The first reward, of type 0, doesn't appear among the player's rewards, so a single one
        // is left.
        Write($"user_list/{Me}/rewards", """{"a":{"type":0,"count":1},"b":{"type":1,"count":4294967301,"sender":"Bob"}}""");
        Write($"user_list/{Me}/name_change_count", "3");
        Stage.Until(() => told.Count > 0);
        // Leaves time for a second call, which would make Assert.Single fail. The change of the
        // count alone must not be told as a change of the rewards.
        Stage.Seconds(2);
        TeamDBController.OnRewardsValueChanged.OnEventAction -= told.Add;
        Assert.Equal((3, new Reward(QarthModule.TeamRef.RewardType.heart, 5, 0, "Bob")),
            (Assert.Single(told).NameChangeCount, Assert.Single(told[0].Rewards).Value));
        // Clear empties what the game holds but leaves the stored entry alone, so the next
        // Initialize finds the reward again.
        TeamDBController.Clear();
        Assert.Equal((State.NotInitialized, ""), (TeamDBController.InitState, MyData.UId));
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(5, Assert.Single(MyData.Rewards).Value.RewardCount);
    }

    [Fact]
    public void It_may_be_kept_in_another_place()
    {
        Login();
        CloudFunctions.SetUrl($"{Backend.Address}app_v5/entry");
        Stage.Until(TeamDBController.Initialize($"{Backend.Address}database", "test_db"));
        Assert.Equal((Me, State.Initialized), (UserIdManager.Instance.GetCurrentUserId(), TeamDBController.InitState));
        // The name given as test_db shows up in upper case in the path, below test_dbs. The usual
        // place must stay empty.
        Assert.Equal(MyData.Name, $"{Read($"test_dbs/TEST_DB/user_list/{Me}/name")}");
        Assert.Null(Read($"user_list/{Me}"));
    }

    [Fact]
    public void The_time_of_an_entry_is_no_news()
    {
        Begin();
        // Lets the news of the start pass before Hear is added, as it would otherwise be counted.
        Stage.Seconds(2);
        List<string> told = [];
        TeamDBController.OnMyDataValueChanged.OnEventAction += Hear;
        long time = 0;
        // The test's own listener on the same entry shows when the new time has arrived. Without
        // it, an empty list could just mean that the news was late.
        using var line = Database.Listen<Dictionary<string, object>>($"user_list/{Me}",
            entry => time = entry?.GetValueOrDefault("utime") as long? ?? 0);
        Write($"user_list/{Me}/utime", "7");
        Stage.Until(() => time == 7);
        Stage.Seconds(2);
        Write($"user_list/{Me}/name", "\"Ann\"");
        Stage.Until(() => told.Count > 0);
        TeamDBController.OnMyDataValueChanged.OnEventAction -= Hear;
        // One entry proves two things: the name was told, and the earlier change of the time was
        // not.
        Assert.Equal(["Ann"], told);

        void Hear((User Me, Team) now) => told.Add(now.Me.Name);
    }

    [Fact]
    public void It_begins_when_the_network_is_back()
    {
        Login();
        TeamDBController.Initialize().Forget(); // this game ends before the answer
        BeginRun();
        TeamDBController.Register();
        Login();
        // The services work all the while; the game is merely told that there is no network.
        // Initialize then ends without an error and without a registry, and a change of name is
        // refused with a code.
        GlobalNetworkChecker.NetworkStateChanged(false);
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(State.NotInitialized, TeamDBController.InitState);
        Assert.Equal(DBErrorCode.NoInternetConnection, Stage.Until(TeamDBController.ChangeName("Ann")));
        // Nothing calls Initialize again here: the news of the network has to be enough.
        GlobalNetworkChecker.NetworkStateChanged(true);
        Stage.Until(() => TeamDBController.InitState == State.Initialized);
    }

    [Fact]
    public void It_is_asked_again_after_a_lost_answer()
    {
        Login();
        Backend.Faults["app_v5"] = Fault.Cut;
        // The call returns although the answer was cut off, and leaves the state as it was. After
        // the mending, the test just waits, so the game itself has to ask again.
        Stage.Until(TeamDBController.Initialize());
        Assert.Equal(State.NotInitialized, TeamDBController.InitState);
        Backend.Faults.Mend();
        Stage.Until(() => TeamDBController.InitState == State.Initialized);
    }

    [Fact]
    public void It_follows_the_player_to_another_account()
    {
        TeamDBController.Register();
        Begin();
        string before = Me;
        App.Browse = page => ChooseIn(page, "yui");
        // The account already belongs to another player, and the resolver chooses the data on the
        // server. That changes the user id, and the controller has to follow without a new call of
        // Initialize.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) => Task.FromResult(ResolveDataConflictResult.SelectServer)));
        Stage.Until(KaironHelper.SocialLogin(LoginBridge.TYPE.FACEBOOK));
        // The resolver is static, so the default is put back for later tests.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        Assert.NotEqual(before, Me);
        Stage.Until(() => MyData.UId == Me);
    }

    [Fact]
    public void Players_are_found_by_their_social_accounts()
    {
        Login();
        App.Browse = page => ChooseIn(page, "marisol");
        Stage.Until(KaironHelper.SocialLogin(LoginBridge.TYPE.FACEBOOK));
        string marisol = Me;
        Assert.Equal(marisol, Find("marisol"));
        // Forgets the player on this computer, so that the next login makes a new one. The search
        // then has to find somebody else's id, not the searcher's own.
        Preferences.DeleteAll();
        KaironHelper.Forget();
        BeginRun();
        Login();
        Assert.NotEqual(marisol, Me);
        // An unknown account gives null, and a blank id gives an empty string.
        Assert.Equal((marisol, null, ""), (Find("marisol"), Find("oleh"), Find(" ")));
        Backend.Faults["login"] = Fault.Failing;
        // A failing service must not look like an account that nobody has, so it throws instead of
        // returning null.
        Assert.Throws<IOException>(() => Find("marisol"));

        string? Find(string socialId) => Stage.Until(UserIdManager.Instance.GetMatchedUserIdWithFacebookId(socialId));
    }

    [Fact]
    public void A_new_name_leaves_the_rest_of_the_entry_and_reaches_the_team()
    {
        Begin();
        // Replaces the entry with one that has a foreign uid, an old time and no count of changes.
        // All but the name and the count must come out unchanged, and the missing count is taken
        // as 0, so it becomes 1.
        Write($"user_list/{Me}", """{"uid":"x","name":"Ann","team_id":"t7","utime":7,"rewards":{"r1":{"type":2,"count":5}}}""");
        Write("team_list/t7",
            $$"""{"members":{"{{Me}}":{"user_id":"{{Me}}","user_name":"Ann"},"bob":{"user_id":"bob","user_name":"Bob"} } }""");
        Assert.Equal(DBErrorCode.None, Stage.Until(TeamDBController.ChangeName("Annabel")));
        // The tree returns its keys in alphabetical order, so count stands before type here
        // although it was written after it.
        Assert.Equal(
            """{"name":"Annabel","name_change_count":1,"rewards":{"r1":{"count":5,"type":2}},"team_id":"t7","uid":"x","utime":7}""",
            Read($"user_list/{Me}")!.ToJsonString());
        var team = Stage.Until(Database.Read<Team>("team_list/t7")).Value!;
        Assert.Equal(["Annabel", "Bob"], team.Members.Values.Select(member => member.UserName).Order());
        // Changing one's own name reaches the team, but a direct write to another member's name is
        // refused.
        Assert.False(Stage.Until(Database.Write("team_list/t7/members/bob/user_name", "me")));
    }

    [Fact]
    public void A_player_is_still_known_after_a_failed_deletion()
    {
        Begin();
        Backend.Faults["login"] = Fault.Failing;
        Assert.False(Stage.Until(KaironHelper.DeleteUser()).IsOk);
        // Waits instead of checking once, so an entry that is removed and then made again passes
        // too.
        Stage.Until(() => Read($"user_list/{Me}") != null);
    }

    /// <summary>Stands in for a game that has its teams in the realtime database.</summary>
    sealed class Host : ITeamDelegate, ITeamDataSource
    {
        /// <summary>
        /// One badge type serves hearts and join requests alike, so the counts differ by their path
        /// alone.
        /// </summary>
        public static readonly BadgeType Badges = new(907, "registry");

        public bool NeedTutorial() => false;
        public bool IsAbleToRequestHeart() => true;
        public string DefaultUserName => "Ann";
        public TimerType GetTeamRequestHeartCooltimeTimerType() => TimerType.TeamRequestHeartCooltime;
        public BadgeType GetRequestHeartBadgeType() => Badges;
        public BadgeType GetJoinRequestBadgeType() => Badges;
        public BadgeType GetSendHeartBadgeType() => Badges;
    }

    /// <summary>
    /// Counts the badges at or below a path: team covers the hearts and the join requests together.
    /// </summary>
    static int News(string path) => BadgeManager.Instance.GetLastNodesCount(Host.Badges, path);

    [Fact]
    public void The_team_that_a_players_entry_names_is_followed_and_so_is_its_chat()
    {
        var host = new Host();
        (TeamDBController.Delegate, TeamDBController.DataSource) = (host, host);
        Begin();
        // The teams and the chat are written before the player's entry names a team, so everything
        // is there when the controller starts to follow it.
        Write("team_list/t7",
            $$"""{"uid":"t7","name":"Owls","chat_id":"c7","members":{"{{Me}}":{"user_id":"{{Me}}","is_leader":true} } }""");
        Write("team_list/t8", """{"uid":"t8","name":"Bats","chat_id":"c8"}""");
        Write("chat_list/c7", """
            {"a":{"uid":"a","send_time":9,"type":3,"sender_id":"bob","msg":"x|y"},
             "b":{"uid":"b","send_time":3,"type":1,"msg":"2026-05-01T10:00:00Z"},
             "c":{"uid":"c","send_time":"?"}, "d":{"uid":"d","send_time":5,"type":4,"sender_id":"eve"}}
            """);
        // This team has just an id. Its name has to be filled in when the data of t7 arrives.
        TeamDBController.JoinableTeams.Add(new() { UId = "t7" });
        Write($"user_list/{Me}/team_id", "\"t7\"");
        // Four messages were written, but the time of c is not a number, so three are left.
        Stage.Until(() => TeamDBController.Chats.Count == 3);
        Assert.Equal(("Owls", "Owls"), (TeamDBController.TeamData.Name, TeamDBController.JoinableTeams[0].Name));
        // Sorted by send_time, 3, 5 and 9, the messages are b, d and a. The one without a text
        // gives an empty string.
        Assert.Equal(["2026-05-01T10:00:00Z", "", "x|y"], TeamDBController.Chats.Select(message => message.Message));
        Assert.Equal((1, 1, 1), (News("team/send_heart"), News("team/join_req"), News("team/req_heart")));

        // Writing null removes the node. The join request's badge has to go with its message.
        Write("chat_list/c7/d", "null");
        Stage.Until(() => TeamDBController.Chats.Count == 2);
        Assert.Equal(0, News("team/join_req"));
        Write($"user_list/{Me}/team_id", "\"t8\"");
        // The chat of the new team has no messages, so those of the old team must disappear and
        // not stay in the list.
        Stage.Until(() => TeamDBController.TeamData.Name == "Bats");
        Assert.Equal((true, 0, 1), (TeamDBController.HasTeam, TeamDBController.Chats.Count, News("team")));
        // The old team's chat, which the player may no longer read.
        Assert.False(Stage.Until(Database.Read<ChatMessage>("chat_list/c7")).IsGood);
        // Clear has to take away the team and its badges as well. The delegates are static and are
        // put back afterwards.
        TeamDBController.Clear();
        Assert.Equal((false, "", 0), (TeamDBController.HasTeam, TeamDBController.TeamData.Name, News("team")));
        (TeamDBController.Delegate, TeamDBController.DataSource) = (new TeamDelegate(), new TeamDataSource());
    }

    [Fact]
    public void Others_see_whether_a_member_is_there()
    {
        Begin();
        Write("team_list/t7", """{"uid":"t7"}""");
        Write($"user_list/{Me}/team_id", "\"t7\"");
        string path = $"connected/{Me}";
        // The node appears without a write by the test, and goes when the controller is cleared,
        // though the player stays logged in.
        Stage.Until(() => Read(path) != null);
        TeamDBController.Clear();
        Stage.Until(() => Read(path) == null);
    }

    [Fact]
    public void Players_make_no_entries_for_others()
    {
        Begin();
        string dummy = $"{Guid.NewGuid()}_dummy";
        // The player's own id is taken since Begin, and any other id is refused as a parameter,
        // even one that is free.
        Assert.Equal(DBErrorCode.AlreadyExistUID, Stage.Until(TeamDBController.CreateUser(Me, "Ann")));
        Assert.Equal(DBErrorCode.InappropriateParameter, Stage.Until(TeamDBController.CreateUser("bob", "Bob")));
        Assert.Equal(DBErrorCode.InappropriateParameter, Stage.Until(TeamDBController.CreateDummyUser(dummy, "dummy")).error);
        // The same call that was refused above succeeds once the player has the developer bit and
        // the test database is chosen.
        Profile.SetUserLv(Profile.DeveloperBit);
        LoadingHandler.UseTestDB = 1;
        Assert.Equal("dummy", Stage.Until(TeamDBController.CreateDummyUser(dummy, "dummy")).data.Name);
        Assert.Equal("dummy", Stage.Until(TeamDBController.GetUser(dummy)).data.Name);
        Assert.Equal(DBErrorCode.NotExistUserID, Stage.Until(TeamDBController.GetUser("nobody")).error);
    }
}
