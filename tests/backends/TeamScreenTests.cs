/*
 * Plays the team screens of one full game through taps, typing and stage time, and checks both
 * what the screen shows and what TeamDBController holds. GameFlow starts the player's game and
 * waits for popups by name, and its Stage runs on until a condition holds or a task has ended. The
 * friend is a TeamMate on the same Backend, so calls on bob go straight to his controller, and the
 * tests wait until the effect reaches Me. Each test first waits for KaironHelper.WaitReady and
 * then for flow.Await(null), when no popup is open, before it touches anything.
 */
using System.Numerics;
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra.Backends.Tests;

/// <summary>Runs the whole game of one player, and only the teams of a friend's game.</summary>
public sealed class TeamScreenTests : TestServices, IAnalyticsSender
{
    /// <summary>
    /// Filled by SendLog once a test has registered this object with AnalyticsHelper.AddSender.
    /// </summary>
    readonly List<string> events = [];

    public override void Dispose()
    {
        // The list of senders belongs to the static helper and outlives the test, so this object
        // has to be taken out of it. This also runs after tests that never added it.
        AnalyticsHelper.RemoveSender(this);
        base.Dispose();
    }

    /// <summary>
    /// A property and not a stored reference, so that each use gets the controller that is the
    /// instance at that moment.
    /// </summary>
    static TeamDBController Me => TeamDBController.Instance;

    ANALYTICS_TYPE IAnalyticsSender.AnalyticsType => ANALYTICS_TYPE.FIREBASE;

    /// <summary>
    /// Drops the parameters' names and keeps their values in order: the values 1 and 25 become
    /// "name 1 25".
    /// </summary>
    void IAnalyticsSender.SendLog(string eventName, EventParameters parameters) =>
        events.Add($"{eventName} {string.Join(' ', parameters.Values)}");

    [Fact]
    public void A_player_founds_a_team_plays_host_and_leaves()
    {
        var flow = new GameFlow(cleared: 25);
        var stage = flow.Stage;
        Stage.HasOpenLines = true;
        AnalyticsHelper.AddSender(this);
        stage.Until(KaironHelper.WaitReady());
        flow.Await(null);
        // With no coins left, the button to create a team has to stay grey even when a name has
        // been typed.
        Wallet.Use("coin", Coins);
        Tap("Team");
        Tap("btnCreate");
        Tap("teamName");
        stage.Type("Kite Club");
        Assert.True(IsCreateGrey());
        // The coins arrive while the popup is open, so the button has to change its look by
        // itself.
        Wallet.Gain("coin", 100); // the player has bought some rubies
        Assert.False(IsCreateGrey());
        // The balance is 100 here, and the check after the founding expects 20 less, so 80.
        int coins = Coins;
        Tap("createButton");
        flow.Await(nameof(NameInputPopup));
        // Ctrl+A selects what the field already holds, so that the typed name replaces it and
        // isn't added to it.
        Keyboard.Down(Key.Control);
        stage.Press(Key.A);
        Keyboard.Up(Key.Control);
        stage.Type("Mika");
        stage.Seconds(0.5); // nobody types faster
        stage.Press(Key.Enter);
        // The coins are compared next, so having a team isn't enough: its creation must also have
        // finished.
        stage.Until(() => Me.HasTeam && !Me.GetTrovan.IsCreatingMyTeam);
        Assert.Equal(("Kite Club", "Mika", coins - 20), (Me.TeamData.Name, Me.TeamData.Members.Values.Single().UserName, Coins));

        string id = Me.TeamData.UId;
        // Only the start of each event is compared, as more values may follow. The second event
        // isn't waited for: it has to be in the list by the time the first one is.
        stage.Until(() => events.Exists(said => said.StartsWith("Teamevent Create Kite Club 1/25/0/Opened")));
        Assert.Contains(events, said => said.StartsWith($"User_Teamevent Create Kite Club {id} 1/25/0/Open "));

        var bob = TeamMate.Begin(Backend, "Bob");
        stage.Until(bob.JoinTeamAsync(Me.TeamData.UId, ""));
        Tap("chatInputField");
        stage.Type("Hello, Bob!");
        stage.Press(Key.Enter);
        // Looks in Bob's own controller, so the line must have gone through the services.
        stage.Until(() => bob.Chats.Any(message => message is { Message: "Hello, Bob!", Sender: "Mika" }));
        stage.Until(bob.SendNormalChatMessageAsync("<b>Hi</b>"));
        // The tags have to stand on the label as they were written, and not act as markup.
        stage.Until(() => World.All<Label>().Any(label => label.Text == "<b>Hi</b>"));

        // If the game has hearts, a player who has asked for some sees how long to wait before asking again.
        TeamManager.HasHearts = true;
        stage.Until(bob.SendNormalChatMessageAsync("Ask me!"));
        stage.Until(() => Me.Chats[^1].Message == "Ask me!");
        Tap("requestHeartBtn");
        stage.Until(() => bob.GetHeartMessage(Me.MyData.UId) != null && World.All<TimerTextUpdater>().Any());
        // Four hours are longer than the wait between two requests, so the countdown has to
        // vanish.
        ServerTime.Instance.Set(ServerTimeManager.UtcNow.AddHours(4));
        stage.Until(() => !World.All<TimerTextUpdater>().Any());
        TeamManager.HasHearts = false;

        // After midnight, the chat is still open and shows how many days ago a message was written.
        ServerTime.Instance.Set(ServerTimeManager.UtcNow.AddDays(1));
        stage.Until(() => World.All<Label>().Any(label => label.Text.EndsWith("d ago")));

        // This text is never sent. The field has to be empty again once the player is in the next
        // team, which is checked after the Owls are joined.
        Tap("chatInputField");
        stage.Type("Half a mess");
        Tap("infoButton");
        flow.Await(nameof(TeamInfoPopup));
        stage.Until(() => World.All<TeamMemberListItem>().Count(item => item.Owner.IsLive) == 2);
        Tap("btnClose");
        flow.Await(null);
        Tap("infoButton");
        flow.Await(nameof(TeamInfoPopup));
        // The row is found by the name on one of its labels. Single throws if Bob stands in no row
        // or in two.
        stage.Tap(World.All<TeamMemberListItem>().Single(item => item.Owner.All<Label>().Any(label => label.Text == "Bob")).Owner);
        stage.Seconds(0.5);
        // The button's centre is in world coordinates and the pointer needs those of the window,
        // hence the transform.
        Pointer.Move(Vector2.Transform(World.Find("btnKick")!.WorldCenter, View.ToWindow));
        stage.Seconds(6); // the buttons stay while the mouse rests on them
        Tap("btnKick");
        flow.Await(nameof(CommonTwoButtonPopup));
        Tap("redBtn");
        stage.Until(() => !bob.HasTeam && Me.TeamData.Members.Count == 1);
        flow.Await(nameof(TeamInfoPopup));
        Tap("leaveButton");
        flow.Await(nameof(CommonTwoButtonPopup));
        Tap("redBtn");
        flow.Await(null);
        stage.Until(() => !Me.HasTeam && World.All<TeamListItem>().Any(item => item.Owner.IsLive));

        // When the player is thrown out of the team, the popups that show and change the team close.
        stage.Until(bob.CreateMyTeamAsync("Owls", "", 0, 0, isClosed: false));
        // The roles are swapped now: Bob leads, so he can throw the player out.
        stage.Until(Me.JoinTeamAsync(bob.TeamData.UId, ""));
        Assert.Equal("", World.Find("chatInputField")!.Get<InputField>()!.Value);
        // Editing a team takes more than the rank of a plain member.
        stage.Until(bob.PromoteMemberAsync(Me.MyData.UId, "Mika"));
        Tap("infoButton");
        flow.Await(nameof(TeamInfoPopup));
        Tap("editBtn");
        flow.Await(nameof(TeamEditPopup));
        stage.Until(bob.KickMemberAsync(Me.MyData.UId, "Mika"));
        // The edit popup was opened from the info popup. Both have to close although nobody taps.
        flow.Await(null);
        bob.Forget();

        // The grey picture can exist without being live, so its name alone doesn't tell how the
        // button looks.
        static bool IsCreateGrey() => World.Find("createButton")!.All<Picture>()
            .Any(picture => picture.Name == "btn_mute_long" && picture.Owner.IsLive);

        void Tap(string name)
        {
            stage.Seconds(0.5);
            stage.Tap(name);
        }
    }

    [Fact]
    public void News_of_the_team_stands_on_its_tab()
    {
        var flow = new GameFlow(cleared: 25);
        var stage = flow.Stage;
        TeamManager.HasShownTutorial = TeamManager.HasHearts = true;
        stage.Until(KaironHelper.WaitReady());
        flow.Await(null);
        stage.Until(Me.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: true));
        Await(1); // the player may ask for hearts
        var bob = TeamMate.Begin(Backend, "Bob");
        stage.Until(bob.JoinTeamAsync(Me.TeamData.UId, ""));
        // Two pieces of news: the open chance to ask for hearts, and Bob's request, as the team is
        // closed.
        Await(2);
        flow.Tap("Team");
        Await(1); // Bob still waits for an answer
        flow.Tap("Home");
        stage.Until(Me.AcceptJoinRequestAsync(Me.Chats.Single(message => message.Type == QarthPlatform.Trovan.ChatType.JoinRequest)));
        Await(0);
        stage.Until(() => bob.HasTeam);
        stage.Until(bob.RequestHeartAsync());
        Await(1);
        flow.Tap("Team");
        Await(0);
        flow.Tap("Home");
        // The count is 0 already, so waiting for 0 would end at once. The second gives old news
        // time to come back by mistake.
        stage.Seconds(1);
        Await(0);
        bob.Forget();

        // Waits for exactly this number, as the badge may follow a change a little later.
        void Await(int news) => stage.Until(() => BadgeManager.Instance.GetLastNodesCount(TeamNews.Type, TeamNews.All) == news);
    }

    /// <summary>The player has opened the team's popup from the leaderboard. After the explanation, this popup is there again.</summary>
    [Fact]
    public void The_first_look_at_the_teams_explains_how_to_join()
    {
        var flow = new GameFlow(cleared: 25);
        flow.Stage.Until(KaironHelper.WaitReady());
        flow.Await(null);
        flow.Tap("Rank");
        // Set only after the start, so that the explanation is due at the next look at the teams.
        TeamManager.HasShownTutorial = false;
        var bob = TeamMate.Begin(Backend, "Bob");
        flow.Stage.Until(bob.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        var lobby = TabSwiper.GetTabSwiper(CustomTabSwiperType.MainPage)!;
        // Not awaited, since the taps that the popup needs come below.
        ExternalFunctionsDelegate.ShowTeamInfoPopup(bob.TeamData.UId, lobby).Forget();
        flow.Await(nameof(TeamInfoPopup));
        flow.Tap("joinBtn");
        flow.Await(nameof(NameInputPopup));
        flow.Tap("btnContinue");
        flow.Stage.Until(() => lobby.CurrentTab is TabMainPageTeam);
        flow.Await(nameof(TeamJoinTutorialPopup));
        flow.Stage.Seconds(0.5);
        // The info button has to be hidden while the explanation is open.
        Assert.False(IsInfoSeen());
        flow.Tap("btnJoinTeam");
        flow.Await(null);
        Assert.Equal((true, false), (IsInfoSeen(), TeamManager.CanShowTutorial()));
        bob.Forget();

        // The button is found even while it is hidden, so only its scale tells whether it can be
        // seen.
        static bool IsInfoSeen() => World.Find("infoButton")!.WorldScale.X > 0;
    }

    /// <summary>The game doesn't know yet that the player has a team. Players can change their name only once.</summary>
    [Fact]
    public void A_new_name_outlasts_a_team_that_was_slow_to_be_found()
    {
        var flow = new GameFlow(cleared: 25);
        flow.Stage.Until(KaironHelper.WaitReady());
        flow.Await(null);
        flow.Stage.Until(Me.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        flow.Stage.Until(UserNickNameManager.SetNameAsync("Mika"));
        // The fault is set as part of the restart, so the new run gets no answer about the
        // player's team.
        flow.Restart(() => Backend.Faults["teams"] = Fault.Cut);
        flow.Stage.Until(KaironHelper.WaitReady());
        flow.Await(null);
        // The change has to fail as a whole. If only the game took the new name, the team would
        // keep the old one, and the single change would be used up.
        Assert.False(flow.Stage.Until(UserNickNameManager.ChangeNameAsync("Robert")));
        Backend.Faults.Mend();
        Assert.True(flow.Stage.Until(UserNickNameManager.ChangeNameAsync("Robert")));
        // Loads the team anew, so that the member's name below comes from the service.
        flow.Stage.Until(Me.UpdateMyInfoAsync());
        Assert.Equal(("Robert", "Robert"), (UserNickNameManager.GetExistingName(), Me.TeamData.Members.Values.Single().UserName));
    }

    /// <summary>The other account has a save of its own, and is used on the same computer.</summary>
    [Fact]
    public void Another_account_finds_nothing_of_the_last_ones_team()
    {
        var flow = new GameFlow(cleared: 25);
        var stage = flow.Stage;
        stage.Until(KaironHelper.WaitReady());
        flow.Await(null);
        stage.Until(MirraneHelper.Sync());
        Found("Kite Club");
        // HangUp breaks the open connection and the fault prevents a new one, so the message stays
        // behind as a draft of the first account.
        Backend.InTurn(() => Backend.Get<TeamChat>().HangUp(Me.MyData.UId));
        Backend.Faults["teamchat"] = Fault.Cut;
        stage.Until(Me.SendNormalChatMessageAsync("Nobody hears me"));
        // Kept for the last check, as the login changes the user id.
        string mika = KaironHelper.UserId!;

        App.Browse = page => ChooseIn(page, "yui");
        // The resolver is called in the middle of the login. Until then the chat stays cut off, so
        // the first account's draft is still unsent when the accounts change.
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver((_, _) =>
        {
            Backend.Faults.Mend();
            Stage.HasOpenLines = true;
            return Task.FromResult(ResolveDataConflictResult.SelectServer);
        }));
        Assert.Equal(LoginResult.SuccessWithResolveDuplicateLogin, stage.Until(KaironHelper.SocialLogin(LoginBridge.TYPE.FACEBOOK)));
        MirraneHelper.SetDataConflictResolver(new DataConflictResolver());
        stage.Until(Me.UpdateMyInfoAsync());
        Assert.Equal((false, 0, 0), (Me.HasTeam, Me.Chats.Count, Me.Drafts.Count));
        Found("Owls");
        Me.SendNormalChatMessageAsync("Who else is awake?").Forget();
        stage.Until(() => Me.Drafts.Count == 0); // the connection to the chat may just be opening
        // Exactly one line: the draft of the first account must not turn up in this team.
        Assert.Equal(["Who else is awake?"], Me.Chats.Where(message => message.Type == ChatType.Normal).Select(message => message.Message));
        // Nobody can get into that account any more, so it has left the team.
        Assert.Null(Backend.InTurn(() => Backend.Get<Teams>().TeamOf(mika)));

        void Found(string name) => Assert.Equal(DBErrorCode.None, stage.Until(Me.CreateMyTeamAsync(name, "", 0, 0, isClosed: false)));
    }
}
