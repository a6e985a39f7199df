/*
 * Runs several team controllers against the same services and checks that they agree with each
 * other and with what the services hold. Begin makes a TeamMate and keeps its controller in games,
 * so that Dispose can end it. Do waits for an operation and compares its result code, while
 * effects on other games arrive later and are awaited with Stage.Until. Trouble comes from
 * Backend.Faults, set by the name of a service, and from TeamChat.HangUp, which breaks one user's
 * connection. Where a test reads or changes the services' own data, it does so inside
 * Backend.InTurn.
 */
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Database;

namespace Zephra.Backends.Tests;

/// <summary>Several games, each with its own connection to the services.</summary>
public sealed class TeamTests : TestServices
{
    /// <summary>
    /// Controllers stay in this list even if a test has already called Forget on them, so Forget
    /// has to bear a second call.
    /// </summary>
    readonly List<TeamDBController> games = [];

    public TeamTests() => Stage.HasOpenLines = true;

    public override void Dispose()
    {
        // The games go first, while the services that they are connected to are still there.
        foreach (var game in games) game.Forget();
        base.Dispose();
    }

    /// <summary>
    /// The name is also the user id, which is why "Bob" can be passed as an id or looked up in
    /// Members.
    /// </summary>
    TeamDBController Begin(string name, int level = 30)
    {
        var game = TeamMate.Begin(Backend, name, level);
        games.Add(game);
        return game;
    }

    /// <summary>
    /// Waits only for the caller's own answer. Other games may not know of the change yet when this
    /// returns.
    /// </summary>
    void Do(Task<DBErrorCode> operation, DBErrorCode expected = DBErrorCode.None) => Assert.Equal(expected, Stage.Until(operation));

    /// <summary>
    /// Filters by type, so that system lines and join requests don't disturb the counts of what
    /// players wrote.
    /// </summary>
    static string[] Said(TeamDBController game, ChatType type = ChatType.Normal) =>
        [.. game.Chats.Where(message => message.Type == type).Select(message => message.Message)];

    [Fact]
    public void Two_friends_see_at_once_what_the_other_does()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        // The team is closed, so Bob's attempt to join becomes a request that Ann has to answer.
        Do(ann.CreateMyTeamAsync("Kite Club", "We fly.", 12, 0, isClosed: true));
        string team = ann.TeamData.UId;
        Assert.Equal(("Kite Club", 12, true, MemberRank.Leader),
            (ann.TeamData.Name, ann.TeamData.BadgeIndex, ann.TeamData.IsClosed, ann.MyRank));

        // A name is found by its beginning in any case of letters: "KITE cl" finds "Kite Club".
        // Assert.Single also fails if another team matches.
        Assert.Equal(team, Assert.Single(Stage.Until(bob.SearchTeamAsync("KITE cl", null, 100)).data).UId);
        Do(bob.JoinTeamAsync(team, ""), DBErrorCode.PendingJoinRequest);
        Assert.True(bob.IsPendingTeamId(team));
        // The request reaches Ann as a chat message, and this same message is what she passes on
        // to accept or decline it.
        Stage.Until(() => Said(ann, ChatType.JoinRequest).Length == 1);
        Do(ann.DeclineJoinRequestAsync(ann.Chats.Single(message => message.Type == ChatType.JoinRequest)));
        Stage.Until(() => bob.IsDeclined && !bob.IsPendingTeamId(team));

        // A refusal isn't final: the pending mark is gone and Bob may ask again.
        Do(bob.JoinTeamAsync(team, ""), DBErrorCode.PendingJoinRequest);
        Stage.Until(() => Said(ann, ChatType.JoinRequest).Length == 1);
        Do(ann.AcceptJoinRequestAsync(ann.Chats.Single(message => message.Type == ChatType.JoinRequest)));
        Stage.Until(() => bob.HasTeam && ann.TeamData.CurrentMemberCount == 2);
        Assert.Empty(Said(ann, ChatType.JoinRequest));

        Do(bob.SendNormalChatMessageAsync("Hi, Ann! 🪁"));
        Do(ann.SendNormalChatMessageAsync("नमस्ते, Bob!"));
        Stage.Until(() => Said(bob).Length == 2);
        Assert.Equal(["Hi, Ann! 🪁", "नमस्ते, Bob!"], Said(bob));
        // Both games have to show the same order, not each its own message first.
        Stage.Until(() => Said(ann).SequenceEqual(Said(bob)));

        Do(ann.PromoteMemberAsync("Bob", "Bob"));
        Stage.Until(() => bob.MyRank == MemberRank.CoLeader);
        // Bob can edit only since his promotion. Opening the team here also lets him join again
        // below without a request.
        Do(bob.EditTeamAsync(3, "We fly high.", isClosed: false, 20));
        Stage.Until(() => ann.TeamData is { BadgeIndex: 3, Description: "We fly high.", IsClosed: false });

        Assert.True(Stage.Until(bob.ChangeNameAsync("Robert")));
        Do(bob.UpdateMyScoreAsync(31, 1));
        // Members is keyed by the user id, so "Bob" still finds him under his new name.
        Stage.Until(() => ann.TeamData.Members["Bob"] is { UserName: "Robert", Level: 31 });

        Do(bob.LeaveTeamAsync());
        Stage.Until(() => ann.TeamData.CurrentMemberCount == 1);
        Assert.Empty(bob.Chats);
        Do(bob.JoinTeamAsync(team, ""));
        // Leaving emptied Bob's chat, but the log belongs to the team, so both lines come back
        // when he joins again.
        Stage.Until(() => Said(bob).Length == 2 && ann.TeamData.Members.ContainsKey("Bob"));

        Do(ann.KickMemberAsync("Bob", "Bob"));
        Stage.Until(() => !bob.HasTeam);
        Assert.Equal("Kite Club", bob.LostTeam);
        // A player who was thrown out can't return even to an open team, unlike one who left.
        Do(bob.JoinTeamAsync(team, ""), DBErrorCode.KickedMemberID);
        Do(ann.SendNormalChatMessageAsync("Gone."));
        // Gives the message time to arrive if it wrongly would. Checked at once, the chat would be
        // empty in any case.
        Stage.Seconds(0.2);
        Assert.Empty(bob.Chats);
    }

    [Fact]
    public void A_new_leader_is_announced_when_the_old_one_leaves()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 12, 0, isClosed: false));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""));
        Do(ann.LeaveTeamAsync());
        Stage.Until(() => bob.MyRank == MemberRank.Leader);
        // The list may still be empty, or end with another system line, hence LastOrDefault inside
        // a wait.
        Stage.Until(() => Said(bob, ChatType.System).LastOrDefault() == "Bob is the new team leader!");
    }

    /// <summary>The game learns only at its next start whether the team was created.</summary>
    [Theory]
    [InlineData(Fault.Lost, TeamManager.TeamCreatePrice)]
    [InlineData(Fault.Cut, 0)]
    public void A_team_is_paid_for_once_if_it_is_founded(Fault fault, int price)
    {
        Login();
        // The program's own controller is used here and not a TeamMate, because the test is about
        // the player's coins.
        var me = TeamDBController.Instance;
        games.Add(me);
        int coins = Coins;
        // With Fault.Lost the service creates the team and only the answer is missing. With
        // Fault.Cut no team comes about. The game is told UnknownError both times, so it can't
        // take the coins yet.
        Backend.Faults["teams"] = fault;
        Do(me.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false), DBErrorCode.UnknownError);
        Assert.Equal(coins, Coins);

        // Opens the saved preferences again and begins a new run, as after a restart of the
        // program.
        Preferences.Open(Folders.Data);
        BeginRun();
        Backend.Faults.Mend();
        Login();
        // Loads twice, because the second answer must not take the price again.
        for (int i = 0; i < 2; i++) Stage.Until(me.UpdateMyInfoAsync());
        // After Fault.Lost there is a team and the price is gone. After Fault.Cut there is no team
        // and the coins are untouched.
        Assert.Equal((price > 0, coins - price), (me.HasTeam, Coins));
    }

    /// <summary>The player presses CREATE again. A team created at another computer has been paid for there.</summary>
    [Theory]
    [InlineData(true, DBErrorCode.None, TeamManager.TeamCreatePrice)]
    [InlineData(false, DBErrorCode.AlreadyHasJoinedTeam, 0)]
    public void A_team_founded_unawares_is_paid_for_once(bool isFromHere, DBErrorCode told, int price)
    {
        Login();
        var me = TeamDBController.Instance;
        games.Add(me);
        int coins = Coins;
        // In the first case this game has tried before and missed the answer, so it still owes the
        // price. In the second, another controller with the same user id and session key founds
        // the team, which this game knows nothing of.
        if (isFromHere)
        {
            Backend.Faults["teams"] = Fault.Lost;
            Do(me.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false), DBErrorCode.UnknownError);
            Backend.Faults.Mend();
        }
        else Do(new TeamMate(KaironHelper.UserId!, "Anna", KaironHelper.SessionKey!).Start()
            .CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Do(me.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false), told);
        // The game has the team in both cases, even where it was told AlreadyHasJoinedTeam.
        Assert.Equal((true, coins - price), (me.HasTeam, Coins));
        // One more loading must not take the price a second time.
        Stage.Until(me.UpdateMyInfoAsync());
        Assert.Equal(coins - price, Coins);
    }

    /// <summary>Players can change their name only once, so an answer from before the change mustn't bring the old name back.</summary>
    [Fact]
    public void A_new_name_outlasts_an_answer_from_before()
    {
        var bob = Begin("Bob");
        Do(bob.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Backend.Faults.SlowSeconds = 0.1;
        Backend.Faults["teams"] = Fault.Slow;
        // Started before the change of name and not awaited, so its answer is still on the way
        // when the name changes.
        var update = bob.UpdateMyInfoAsync();
        Assert.True(Stage.Until(bob.ChangeNameAsync("Robert")));
        // The name is checked at each pass until the late answer is in, so even a short return of
        // the old name fails the test.
        Stage.Until(() =>
        {
            Assert.Equal("Robert", bob.MyData.Name);
            return update.IsCompleted;
        });
    }

    /// <summary>The team service knows the player by their old name, and sends it when they're accepted.</summary>
    [Fact]
    public void A_new_name_outlasts_the_wait_for_a_team()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: true));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""), DBErrorCode.PendingJoinRequest);
        Assert.True(Stage.Until(bob.ChangeNameAsync("Robert")));
        Stage.Until(() => Said(ann, ChatType.JoinRequest).Length == 1);
        Do(ann.AcceptJoinRequestAsync(ann.Chats.Single(message => message.Type == ChatType.JoinRequest)));
        Stage.Until(() => bob.HasTeam);
        // Nothing is awaited after HasTeam, so the old name must not show even in the first data
        // that Bob gets about his team.
        Assert.Equal(("Robert", "Robert"), (bob.MyData.Name, bob.TeamData.Members["Bob"].UserName));
    }

    /// <summary>Sends requests that only a changed game would send.</summary>
    [Fact]
    public void Nobody_acts_beyond_their_rank_or_for_another()
    {
        var (ann, bob, eve) = (Begin("Ann"), Begin("Bob"), Begin("Eve"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        string team = ann.TeamData.UId;
        Do(bob.JoinTeamAsync(team, ""));
        Do(eve.KickMemberAsync("Bob", "Bob"), DBErrorCode.NotExistUserID);
        // Eve's game now claims to be in Ann's team. Her request names that team, and the answer
        // changes from NotExistUserID to NoAuthority.
        eve.GetTrovan.MyTeamId = team;
        Do(eve.KickMemberAsync("Bob", "Bob"), DBErrorCode.NoAuthority);
        Do(eve.PromoteMemberAsync("Eve", "Eve"), DBErrorCode.NotExistUserID);
        Do(bob.KickMemberAsync("Ann", "Ann"), DBErrorCode.NoAuthority);
        Do(bob.PromoteMemberAsync("Bob", "Bob"), DBErrorCode.NoAuthority);
        Do(bob.DemoteMemberAsync("Ann"), DBErrorCode.NoAuthority);
        Do(bob.EditTeamAsync(1, "mine", isClosed: true, 0), DBErrorCode.NoAuthority);
        // As a co-leader Bob has more rights, but still none over the leader.
        Do(ann.PromoteMemberAsync("Bob", "Bob"));
        Do(bob.KickMemberAsync("Ann", "Ann"), DBErrorCode.NoAuthority);
        Do(bob.DemoteMemberAsync("Ann"), DBErrorCode.NoAuthority);

        // The same holds in the chat: a stranger can neither read nor write, and nobody can write in another player's name or report what
        // hasn't happened.
        var line = new QarthChatServerConnector(eve.GetTrovan);
        // Collects whatever Eve's connection receives, single messages and whole lists alike. It
        // has to stay empty to the end.
        List<string> heard = [];
        line.ChatMessageAdded += message => heard.Add(message.Message);
        line.ChatMessageListUpdated += messages => heard.AddRange(messages.Select(message => message.Message));
        line.Connect();
        // The result true doesn't mean that she was let in, as she hears nothing afterwards.
        Assert.True(Stage.Until(line.EnterTeamChat(team)));
        foreach (var type in (ChatType[])[ChatType.Normal, ChatType.System, ChatType.JoinRequest])
            Assert.True(Stage.Until(line.SendChat(Forged(type, "Ann"))));
        Stage.Until(line.RequestAllChatLog(team));
        Stage.Until(line.Kick(team, "Bob"));
        // Written after the forged messages and the false report. When this line has reached Bob,
        // it must be the only normal one in his chat.
        Do(ann.SendNormalChatMessageAsync("secret"));
        Stage.Until(() => Said(bob).Length == 1);
        line.Disconnect();
        Assert.Empty(heard);
        Assert.DoesNotContain("forged", bob.Chats.Select(message => message.Message));
        // Eve's line has reported that Bob was thrown out, which must have no effect on him.
        Assert.True(bob.HasTeam);

        QarthPlatform.Trovan.ChatMessage Forged(ChatType type, string user) => new("x", team, user, user, type, "forged", default);
    }

    [Fact]
    public void Hearts_reach_whoever_asks_present_or_away()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""));
        Do(ann.RequestHeartAsync());
        // Asking again while a request is open isn't an error: it is answered with None too.
        Do(ann.RequestHeartAsync());
        Stage.Until(() => bob.GetHeartMessage("Ann") != null && ann.GetHeartMessage("Ann") != null);
        Do(bob.SendHeartAsync(bob.GetHeartMessage("Ann")!));
        // Ann's TeamMate notes each heart in AfterReceiveHeart, and her request lists who has sent
        // one.
        Stage.Until(() => ((TeamMate)ann.GetTrovan).Hearts.Count == 1 && ann.GetHeartMessage("Ann")!.HeartSenderIdList.Count == 1);
        Assert.Equal(1, bob.MyData.HelpCount);

        // Ann is away from here on, but her request stays open in the team's chat.
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp("Ann"));
        ann.Forget();
        var others = Enumerable.Range(1, 4).Select(i => Begin($"Mate{i}")).ToArray();
        foreach (var mate in others)
        {
            Do(mate.JoinTeamAsync(bob.TeamData.UId, ""));
            // The mate joined after Ann had asked and gone, so the request must come with the
            // chat's log.
            Stage.Until(() => mate.GetHeartMessage("Ann") != null);
            Do(mate.SendHeartAsync(mate.GetHeartMessage("Ann")!));
        }
        // Bob's heart and those of the four mates make five, and then the request is gone.
        Stage.Until(() => bob.GetHeartMessage("Ann") == null);
        var again = Begin("Ann");
        // The new TeamMate starts with an empty list. It gets the 4 hearts that came while Ann was
        // away, and not the one that she had already received.
        Stage.Until(() => ((TeamMate)again.GetTrovan).Hearts.Count == 4);
    }

    [Fact]
    public void A_long_chat_is_there_whole_and_in_order_whatever_breaks()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        List<string> lines = [.. Enumerable.Range(0, 200).Select(i => $"{i}")];
        // Writes the lines "0" to "199" straight into the services' log, without a game that sends
        // them.
        Backend.InTurn(() => lines.ForEach(line => Backend.Get<TeamChat>().Write(line, ann.TeamData.UId, "n", "x", "x", line)));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""));
        Stage.Until(() => Said(bob).SequenceEqual(lines));
        // Bob misses the next line because his connection is broken. The services then restart, so
        // the log has to outlast them too.
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp("Bob"));
        Do(ann.SendNormalChatMessageAsync("While you were out"));
        RestartServices();
        // Not awaited, since the message may have to wait until Ann's game is connected again.
        ann.SendNormalChatMessageAsync("And while they were").Forget();
        lines.AddRange(["While you were out", "And while they were"]);
        // Compares whole sequences, so a line that is missing, doubled or out of place keeps the
        // wait from ending. Both games have to connect again first, hence the longer limit.
        Stage.Until(() => Said(ann).SequenceEqual(lines) && Said(bob).SequenceEqual(lines), 60);
    }

    /// <summary>This is the longest chat that there can be. A game mustn't mistake it for an answer that doesn't end.</summary>
    [Fact]
    public void A_chat_full_of_the_longest_lines_arrives()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        // This letter takes three bytes in UTF-8, so a line has 1500 bytes and a thousand lines
        // have 1.5 million.
        string line = new('ก', 500);
        Backend.InTurn(() =>
        {
            for (int i = 0; i < 1000; i++) Backend.Get<TeamChat>().Write($"{i}", ann.TeamData.UId, "n", "x", "x", line);
        });
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""));
        // Said counts only normal messages, and 999 of the 1000 lines written are expected.
        Stage.Until(() => Said(bob).Length == 999);
    }

    [Fact]
    public void Players_learn_what_they_have_done_even_if_they_miss_the_answer()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Backend.Faults["teams"] = Fault.Lost;
        bob.JoinTeamAsync(ann.TeamData.UId, "").Forget();
        // Asks the services themselves whether Bob is in. If the fault were mended earlier, his
        // answer might arrive and nothing would be tested.
        Stage.Until(() => Backend.InTurn(() => Backend.Get<Teams>().RankIn(ann.TeamData.UId, "Bob")) != TeamRank.None);
        Backend.Faults.Mend();
        // Nobody repeats the request here: Bob's game has to find out by itself.
        Stage.Until(() => bob.HasTeam);
    }

    /// <summary>The player leaves while their data are being loaded: that answer is out of date.</summary>
    [Fact]
    public void Leaving_on_a_slow_line_is_not_reported_as_a_removal()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""));
        // Lets what the joining has set off come to an end before the service gets slow.
        Stage.Seconds(1);
        (Backend.Faults["teams"], Backend.Faults.SlowSeconds) = (Fault.Slow, 1);
        // With a delay of one second, loading begins at 0 and leaving at 0.5, so the loading is
        // still under way when Bob leaves.
        bob.UpdateMyInfoAsync().Forget();
        Stage.Seconds(0.5);
        Do(bob.LeaveTeamAsync());
        // Long enough for both late answers to come in, whichever is first.
        Stage.Seconds(3);
        // LostTeam names a team that the player was removed from, so it has to stay empty here.
        Assert.Equal(("", false), (bob.LostTeam, bob.HasTeam));
    }

    /// <summary>
    /// The player's game is closed, the computer sleeps, or its connection is down. Players who leave the team themselves aren't told.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_member_thrown_out_while_away_is_told_on_return(bool isClosed)
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        string team = ann.TeamData.UId;
        Do(bob.JoinTeamAsync(team, ""));
        Do(bob.LeaveTeamAsync());
        Stage.Seconds(0.5);
        // Bob left by himself, so there is nothing to tell him. This also shows that the name
        // found at the end comes from the kick.
        Assert.Equal("", bob.LostTeam);
        Do(bob.JoinTeamAsync(team, ""));
        // The fault comes before HangUp. The other way round, Bob's game could connect again in
        // between and hear of the kick at once.
        Backend.Faults["teamchat"] = Fault.Cut;
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp("Bob"));
        if (isClosed) bob.Forget();
        Do(ann.KickMemberAsync("Bob", "Bob"));
        Backend.Faults.Mend();
        // Start gives the same TeamMate a new controller. What the TeamMate holds, such as
        // LastTeam, is still there, as after a restart. In the other case the old controller just
        // connects again.
        if (isClosed) games.Add(bob = ((TeamMate)bob.GetTrovan).Start());
        Stage.Until(() => bob.LostTeam == "Kite Club" && !bob.HasTeam);
    }

    [Fact]
    public void A_player_declined_while_the_game_is_closed_is_told_on_return()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: true));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""), DBErrorCode.PendingJoinRequest);
        // Bob's game ends while his request is still open, so it can't hear the answer.
        bob.Forget();
        Stage.Until(() => Said(ann, ChatType.JoinRequest).Length == 1);
        Do(ann.DeclineJoinRequestAsync(ann.Chats.Single(message => message.Type == ChatType.JoinRequest)));
        // The same TeamMate starts again, so the new controller can know what was saved about the
        // request.
        var again = ((TeamMate)bob.GetTrovan).Start();
        games.Add(again);
        Stage.Until(again.UpdateMyInfoAsync());
        Assert.True(again.IsDeclined);
    }

    /// <summary>The chat connects again before the game knows that it can send requests again.</summary>
    [Fact]
    public void A_player_let_in_while_the_services_seem_to_be_gone_learns_it_when_they_are_back()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: true));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""), DBErrorCode.PendingJoinRequest);
        // Only the games are told that the network is gone, while the services go on running.
        GlobalNetworkChecker.NetworkStateChanged(false);
        var teams = Backend.Get<Teams>();
        // Ann's game takes the network for gone too, so the services are called directly. Single
        // holds because Ann is still the only member.
        Backend.InTurn(() => teams.Accept(ann.TeamData.UId, "Bob", teams.MembersOf(ann.TeamData.UId).Single()));
        Stage.Seconds(1);
        GlobalNetworkChecker.NetworkStateChanged(true);
        // No call asks for the data here: the news of the network has to be enough for Bob's game
        // to catch up.
        Stage.Until(() => bob.HasTeam);
    }

    [Fact]
    public void What_nobody_has_heard_outlasts_the_program_and_keeps_its_order()
    {
        var (ann, bob) = (Begin("Ann"), Begin("Bob"));
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Do(bob.JoinTeamAsync(ann.TeamData.UId, ""));
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp("Ann"));
        // Keeps Ann's game from connecting again, so the three messages can't be delivered.
        Backend.Faults["teamchat"] = Fault.Cut;
        string[] lines = ["One", "Two", "Three"];
        foreach (string line in lines) ann.SendNormalChatMessageAsync(line).Forget();
        Stage.Until(() => ann.Drafts.Count == 3 && ann.Drafts.All(draft => draft.IsLate));

        var host = (TeamMate)ann.GetTrovan;
        // Forget must not change this list, since the next start reads from it what is still to be
        // sent.
        var unsent = host.Unsent;
        ann.Forget();
        Assert.Equal(unsent, host.Unsent);
        Backend.Faults.Mend();
        games.Add(host.Start());
        // The order has to be right both for Bob, who gets the lines one after another, and in
        // Ann's new controller.
        Stage.Until(() => Said(bob).SequenceEqual(lines) && Said(host.Game).SequenceEqual(lines));
        // What has been heard must leave the saved list, or the next start would send it again.
        Assert.Empty(host.Unsent);
    }

    /// <summary>The game is just trying by itself to send the message again when the player presses the button for it.</summary>
    [Fact]
    public void A_message_sent_again_is_no_longer_shown_as_not_sent()
    {
        var ann = Begin("Ann");
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp("Ann"));
        Backend.Faults["teamchat"] = Fault.Cut;
        ann.SendNormalChatMessageAsync("Hello?").Forget();
        // Matches only a single draft that is already marked late and is just being sent again.
        Stage.Until(() => ann.Drafts is [{ IsLate: true, IsUnderWay: true }]);
        ann.SendAgain();
        // Nothing runs between the call and this check, so SendAgain itself has to take the mark
        // away.
        Assert.False(ann.Drafts.Single().IsLate);
    }

    /// <summary>A message that is written after the clock was set right has an earlier time than the messages before it.</summary>
    [Fact]
    public void What_is_said_after_a_wrong_clock_was_set_right_stands_below_what_was_said_before()
    {
        var ann = Begin("Ann");
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        var now = Backend.Clock.UtcNow;
        // "One" and "Two" are written 40 days ahead. The clock then goes back, so "Three" has the
        // earliest time.
        Backend.Clock.Set(now.AddDays(40));
        Do(ann.SendNormalChatMessageAsync("One"));
        Do(ann.SendNormalChatMessageAsync("Two"));
        Backend.Clock.Set(now);
        Do(ann.SendNormalChatMessageAsync("Three"));
        ann.Forget();
        var again = ((TeamMate)ann.GetTrovan).Start();
        games.Add(again);
        Stage.Until(() => Said(again).Length == 3);
        // The new controller gets the chat from the services. Sorted by time, it would be "Three",
        // "One", "Two".
        Assert.Equal(["One", "Two", "Three"], Said(again));
    }

    /// <summary>The bots in a team that exists from the services' first start.</summary>
    [Fact]
    public void Mates_accept_greet_and_answer_a_player_and_ask_to_join_the_players_own_team()
    {
        var ann = Begin("Ann", level: 300);
        // Takes a closed team with room for one more, so that a bot has to accept Ann.
        var team = Stage.Until(ann.SearchTeamAsync("", null, 100)).data.First(team => team.IsClosed
            && team.CurrentMemberCount < team.MaxMemberCount);
        Do(ann.JoinTeamAsync(team.UId, ""), DBErrorCode.PendingJoinRequest);
        Meet(() => ann.HasTeam);

        // Bots don't answer every message.
        for (int i = 0; ann.Chats.Count(IsAnswer) < 2; i++)
        {
            // Ends the test after 50 questions if the bots never give two answers.
            Assert.True(i < 50);
            Do(ann.SendNormalChatMessageAsync("Who has cleared level 300?"));
            // The condition is never true, so the bots get exactly 30 visits and nothing is
            // awaited afterwards.
            Meet(() => false, visits: 30);
        }
        Do(ann.LeaveTeamAsync());
        Do(ann.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: true));
        // Ann's own team is closed, so a bot that wants to come in has to ask her.
        Meet(() => Said(ann, ChatType.JoinRequest).Length == 1);
        Do(ann.AcceptJoinRequestAsync(ann.Chats.Single(message => message.Type == ChatType.JoinRequest)));
        Assert.Equal(2, ann.TeamData.Members.Count);

        // An answer is a normal message from somebody else that is later than Ann's first one.
        // While Ann has written nothing, the time compared with is null and the result is false,
        // so a greeting before that doesn't count.
        bool IsAnswer(QarthPlatform.Trovan.ChatMessage message) =>
            message.Type == ChatType.Normal && message.SenderId != "Ann"
                && message.SendTime > ann.Chats.FirstOrDefault(own => own.SenderId == "Ann")?.SendTime;

        // Moves the clock by some minutes. Then lets the bots act until the condition is true, or for the given number of times.
        void Meet(Func<bool> isMet, int visits = 500)
        {
            Backend.Clock.Set(Backend.Clock.UtcNow.AddMinutes(3));
            for (int i = 0; i < visits && !isMet(); i++)
            {
                Backend.InTurn(Backend.Get<Teams>().Visit);
                // Lets the games receive what the bots have just done before the condition is read
                // again.
                Stage.Frames();
            }
            // Only with the default number of visits does the condition have to come true. With a
            // smaller number, the visits are all that the caller wants.
            if (visits == 500) Stage.Until(isMet);
        }
    }

    [Fact]
    public void A_team_has_talked_lately_when_a_player_comes_or_comes_back()
    {
        var ann = Begin("Ann");
        var team = Stage.Until(ann.SearchTeamAsync("", null, 100)).data.First(team => !team.IsClosed && team.CurrentMemberCount > 1);
        // Twenty days pass before Ann comes, yet the chat has to hold something from the last day
        // when she joins.
        Backend.Clock.Set(Backend.Clock.UtcNow.AddDays(20));
        Do(ann.JoinTeamAsync(team.UId, ""));
        Stage.Until(() => Said(ann).Length > 0);
        int known = ann.Chats.Count;
        CheckLast();

        Backend.Clock.Set(Backend.Clock.UtcNow.AddDays(1));
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp("Ann"));
        // At least two new messages, so the one at index known is the first from Ann's time away.
        Stage.Until(() => ann.Chats.Count > known + 1);
        CheckLast();
        // She was there, and would have seen a message from the hours after she joined.
        Assert.True(ann.Chats[known].SendTime > ann.Chats[known - 1].SendTime.AddHours(3));

        void CheckLast()
        {
            var last = ann.Chats.Last(message => message.Type == ChatType.Normal);
            // The lower bound of zero also rules out a message from the future.
            Assert.InRange(Backend.Clock.UtcNow - last.SendTime, TimeSpan.Zero, TimeSpan.FromDays(1));
            Assert.Distinct(Said(ann)); // messages that repeat themselves would give the bots away
        }
    }

    [Fact]
    public void A_chat_gets_no_messages_from_before_it_was_last_read()
    {
        var (teams, chat) = (Backend.Get<Teams>(), Backend.Get<TeamChat>());
        // The earliest possible time, so the first round accepts whatever is written.
        DateTime last = default;
        // Short and long gaps take turns, from 0.1 hours, which is 6 minutes, to 200 hours, which
        // is more than 8 days.
        foreach (double hours in (double[])[0, 30, 0.1, 4, 0.1, 200, 0.1])
        {
            Backend.Clock.Set(Backend.Clock.UtcNow.AddHours(hours));
            var now = Backend.Clock.UtcNow;
            Backend.InTurn(() =>
            {
                foreach (string team in teams.Scores().Select(team => team.Team._id).ToArray())
                {
                    // New messages stand at the end of the log, so skipping the known ones leaves
                    // just what WriteHistory has added. If it adds nothing, the check passes.
                    int known = chat.Log(team).Count();
                    teams.WriteHistory(team);
                    Assert.All(chat.Log(team).Skip(known), message => Assert.True(message.createdAt > last));
                }
            });
            // Set after the check, so each round is compared with the time of the round before. In
            // the third round, new messages must fall within the last 6 minutes.
            last = now;
        }
    }

    /// <summary>
    /// Connections break, answers get lost or come late, and services restart. In the end, the games and the services agree, and each
    /// message has arrived once, in the order of writing.
    /// </summary>
    [Fact]
    public void A_dozen_games_agree_after_a_thousand_steps()
    {
        Stage.HasOpenLines = false;
        // A fixed seed gives the same random numbers in each run.
        var random = new Random(19);
        string[] names = [.. Enumerable.Range(0, 12).Select(i => $"Player{i}")];
        foreach (string name in names) Begin(name);
        Backend.Faults.SlowSeconds = 0.05;
        List<(TeamDBController Game, ChatDraft Draft)> spoken = [];
        // Pairs of a game and a team that it is no longer in. They excuse drafts that were never
        // heard.
        HashSet<(TeamDBController, string)> left = [];
        foreach (var game in games)
        {
            string team = "";
            // Notes the old team whenever the id changes. The first team that a game joins adds a
            // pair with an empty id, which no message has.
            game.OnMyDataValueChanged.AddListener((_, now) =>
            {
                if (team != now.UId) left.Add((game, team));
                team = now.UId;
            });
        }
        for (int step = 0; step < 1000; step++)
        {
            var game = games[random.Next(games.Count)];
            string other = names[random.Next(names.Length)];
            // Cases are tried from the top, and a guard that fails passes the number on. If 5 is
            // drawn and the chosen game has no team, this game may answer a join request instead,
            // or write a message.
            switch (random.Next(40))
            {
                case < 2: game.CreateMyTeamAsync($"Team {step}", "", 0, 0, random.Next(2) == 0).Forget(); break;
                case < 9 when games[random.Next(games.Count)].TeamData is { UId: not "" } team: game.JoinTeamAsync(team.UId, "")
                    .Forget(); break;
                case 9: game.LeaveTeamAsync().Forget(); break;
                case 10: game.KickMemberAsync(other, other).Forget(); break;
                case 11: game.PromoteMemberAsync(other, other).Forget(); break;
                case 12: game.DemoteMemberAsync(other).Forget(); break;
                case < 17 when game.Chats.FirstOrDefault(message => message.Type == ChatType.JoinRequest) is { } request:
                    (random.Next(4) > 0 ? game.AcceptJoinRequestAsync(request) : game.DeclineJoinRequestAsync(request)).Forget();
                    break;
                case < 36 when game.HasTeam:
                    game.SendNormalChatMessageAsync($"{step}").Forget();
                    // The draft is in the list as soon as the call returns, so the last one
                    // belongs to this message.
                    spoken.Add((game, game.Drafts[^1]));
                    break;
                // Catches the numbers whose guards have failed. Without it they would reach the
                // default case and mend the faults.
                case < 36: break;
                case 36: Backend.InTurn(() => Backend.Get<TeamChat>().HangUp(other)); break;
                case 37: Backend.Faults["teams"] = random.GetItems([Fault.Slow, Fault.Lost, Fault.Cut], 1)[0]; break;
                // Stands for 38 and 39, so faults are mended about twice as often as one is set.
                default: Backend.Faults.Mend(); break;
            }
            // True at steps 399 and 799. The delay is set again after the restart.
            if (step % 400 == 399)
            {
                RestartServices();
                Backend.Faults.SlowSeconds = 0.05;
            }
            // Two frames are often too few for an operation to finish, so those of different games
            // overlap.
            Stage.Frames(2);
        }
        Backend.Faults.Mend();
        Stage.HasOpenLines = true;
        // With the faults mended, each draft has to be either heard or dropped, so no list may
        // keep one.
        Stage.Until(() => games.TrueForAll(game => game.Drafts.Count == 0), 60);
        foreach (var game in games) Stage.Until(game.UpdateMyInfoAsync());

        var (teams, chat) = (Backend.Get<Teams>(), Backend.Get<TeamChat>());
        foreach (var game in games)
        {
            string team = Backend.InTurn(() => teams.TeamOf(game.MyData.UId))?._id ?? "";
            // The members are compared as sorted ids. For a game without a team, the filter
            // empties the expected list.
            Stage.Until(() => game.TeamData.UId == team && game.TeamData.Members.Keys.Order().SequenceEqual(
                Backend.InTurn(() => teams.MembersOf(team).Select(member => member.userID).Where(_ => team != "").Order().ToArray())));
            string[] log = Backend.InTurn(() => chat.Log(team).Select(message => message._id).ToArray());
            // Compares the ids in order, so a message that is missing, doubled or misplaced keeps
            // the wait from ending.
            Stage.Until(() => game.Chats.Select(message => message.UId).SequenceEqual(log));
        }
        // Messages that the team hadn't received when their writer left it are dropped.
        Assert.All(spoken, word => Assert.True(word.Draft.IsHeard || left.Contains((word.Game, word.Draft.Message.TeamId))));
        // One game can speak for its whole team, since each chat has just been found equal to the
        // services' log.
        var logs = games.Select(game => game.TeamData.UId).Distinct().ToDictionary(team => team,
            team => games.First(game => game.TeamData.UId == team).Chats.Where(message => message.Type == ChatType.Normal).ToArray());
        foreach (var (team, log) in logs)
        {
            // The texts are step numbers, so those of one sender have to rise: 3, 7, 12 passes,
            // while 7, 3 and 3, 3 fail.
            Assert.All(log.GroupBy(message => message.SenderId).Select(one => one.Select(message => int.Parse(message.Message)).ToArray()),
                steps => Assert.Equal(steps.Order().Distinct(), steps));
            // Each draft that counts as heard must be in the log of its team.
            Assert.Subset(log.Select(message => message.UId).ToHashSet(),
                spoken.Where(word => word.Draft.IsHeard && word.Draft.Message.TeamId == team)
                    .Select(word => word.Draft.Message.UId).ToHashSet());
        }
        // Makes sure that the run has had some talk in it, as the checks above would also pass on
        // empty chats.
        Assert.Contains(logs.Values, log => log.Length > 20);
    }
}
