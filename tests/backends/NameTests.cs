/*
 * Checks when a player has to give a name and when a changed name is kept. The constructor sets
 * the clock, starts a game with 36 cleared levels and waits for loading and sign-in, so that a
 * test begins with no popup open. The tests then tap and type through the flow, or call
 * UserNickNameManager directly, while Backend.Faults decides how a service answers. Results are
 * read from the same managers that the game uses. Faults have to be set before the step that they
 * should hit.
 */
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra.Backends.Tests;

/// <summary>The player is asked for a name before joining a team or a contest, and can change the name once.</summary>
public sealed class NameTests : TestServices
{
    static readonly DateTime monday = new(2026, 5, 4, 20, 0, 0, DateTimeKind.Utc);

    readonly GameFlow flow;

    /// <summary>
    /// The clock is set before the flow exists, so the game already sees Monday evening when it
    /// starts.
    /// </summary>
    public NameTests()
    {
        Backend.Clock.Set(monday);
        flow = new(cleared: 36);
        flow.Stage.Until(() => LoadingHandler.IsInitSyncComplete && KaironHelper.IsReady);
        flow.CloseAll();
    }

    static TeamDBController Team => TeamDBController.Instance;

    /// <summary>
    /// Types into the field that has the focus. Control+A selects what is there, so the name
    /// replaces the old text and isn't added to it.
    /// </summary>
    void Write(string name)
    {
        Keyboard.Down(Key.Control);
        flow.Stage.Press(Key.A);
        Keyboard.Up(Key.Control);
        flow.Stage.Type(name);
        flow.Stage.Seconds(0.5); // nobody types faster
        flow.Stage.Press(Key.Enter);
    }

    /// <summary>A player who closes the popup that asks for a name joins nothing, sees no other popup, and can try again.</summary>
    [Theory]
    [InlineData("race")]
    [InlineData("race's banner")]
    [InlineData("league")]
    [InlineData("team")]
    [InlineData("own team")]
    public void A_player_who_gives_no_name_stays_put(string what)
    {
        var bob = TeamMate.Begin(Backend, "Bob");
        flow.Stage.Until(bob.CreateMyTeamAsync("Owls", "", 0, 0, isClosed: false));
        // The balance is taken after the gain, so the comparison in the loop shows that closing
        // the popup costs nothing.
        Wallet.Gain("coin", 100);
        int coins = Coins;
        string? before = null;
        // The banner case keeps these defaults. The other cases replace what differs for them: the
        // popup that is open before the question, the step that leads to the question, or the test
        // for having joined.
        Action ask = () => flow.Tap("btnRace");
        Func<bool> isIn = () => TolvarHelper.IsRacing;
        switch (what)
        {
            case "race":
                (before, ask) = (nameof(TolvarRaceEnterPopup), () => flow.Tap("btnStart"));
                TolvarRaceHelper.EnterTolvarRaceAsync().Forget();
                break;
            case "race's banner":
                _ = new TolvarRacePopupBanner(World.Find<TabMainPageHome>()!.Owner, 14, 400);
                break;
            case "league":
                (ask, isIn) = (() => StarLeaguePopup.Open().Forget(), () => FirebaseRanking.GetGroupIndex() != 0);
                break;
            case "team":
                (before, ask, isIn) = (nameof(TeamInfoPopup), () => flow.Tap("joinBtn"), () => Team.HasTeam);
                TeamInfoPopup.Open(bob.TeamData.UId, "").Forget();
                break;
            case "own team":
                (ask, isIn) = (() => flow.Tap("createButton"), () => Team.HasTeam);
                // The team's name is typed once, ahead of the loop. Each later question needs just
                // a tap on the create button, so the form has to survive a closed name popup.
                flow.Tap("Team");
                flow.Stage.Seconds(1);
                flow.Tap("btnCreate");
                flow.Stage.Seconds(0.5);
                flow.Tap("teamName");
                flow.Stage.Type("Kite Club");
                break;
        }
        // The first round closes the popup with the mouse, the second with the keyboard. Both must
        // lead back to the same place, or the next Ask finds nothing to start from.
        foreach (bool isMouse in (bool[])[true, false])
        {
            Ask();
            if (isMouse) flow.Tap("btnClose");
            else for (int i = 0; i < 2; i++) flow.Stage.Press(Key.Escape); // the first press only leaves the input field
            flow.Stage.Seconds(2);
            Assert.Equal((before, false, coins), (GameFlow.Popup, isIn(), Coins));
        }
        // After two refusals, the third question is answered. The join then has to go on by
        // itself, without another tap.
        Ask();
        Write("Mika");
        flow.Stage.Until(isIn);
        bob.Forget();

        // Waits for the popup of the case to be back in front before asking again, and returns
        // when the name popup is open.
        void Ask()
        {
            flow.Await(before);
            flow.Stage.Seconds(1);
            ask();
            flow.Await(nameof(NameInputPopup));
        }
    }

    /// <summary>The player waits until one service has stored the new name, not until all have.</summary>
    [Theory]
    [InlineData("", Fault.Silent, false, false)]
    [InlineData("", Fault.Silent, true, false)]
    [InlineData("", Fault.Failing, false, false)]
    [InlineData("", Fault.Cut, true, false)]
    [InlineData("leaderboards", Fault.Silent, false, true)]
    [InlineData("database", Fault.Failing, false, true)]
    [InlineData("teams", Fault.Silent, true, false)]
    [InlineData("leaderboards", Fault.Silent, true, true)]
    [InlineData("", Fault.Slow, true, true)]
    public void A_change_counts_where_others_have_heard_it(string service, Fault fault, bool hasTeam, bool isChanged)
    {
        flow.Stage.Until(Team.UpdateMyInfoAsync());
        if (hasTeam) flow.Stage.Until(Team.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        // Giving the first name doesn't use up the one change: after a failed change,
        // CanChangeName still has to be true below.
        Assert.True(flow.Stage.Until(UserNickNameManager.SetNameAsync("Mika")));
        flow.Stage.Seconds(2);
        var changing = ChangeNamePopup.Open();
        flow.Await(nameof(ChangeNamePopup));
        Write("Robert");
        Write("Robert");
        (Stage.IsOthersTurn, Stage.HasOpenLines) = (() => false, true);
        Backend.Faults.SlowSeconds = 0.5;
        // Whether the player has a team matters for the result. Silent teams stop the change of a
        // player who is in a team, while silent leaderboards don't, and a failing database doesn't
        // stop a player without one.
        Backend.Faults[service] = fault;
        flow.Tap("btnContinue");
        Assert.True(ScreenLock.IsLock);
        // The screen must be unlocked within this limit even if a service never answers.
        flow.Stage.Until(() => !ScreenLock.IsLock, 17);
        flow.Stage.Seconds(1);
        string name = isChanged ? "Robert" : "Mika";
        // The three values go together. A success completes the popup's task, shows Robert and
        // uses up the change; a failure leaves the task open, keeps Mika and leaves the change
        // available.
        Assert.Equal((isChanged, name, !isChanged),
            (changing.IsCompleted, UserNickNameManager.GetExistingName(), UserNickNameManager.CanChangeName()));
        if (isChanged) return;
        Assert.Contains(World.All<Label>(), label => label.Text == "Please try again later.");

        Backend.Faults.Mend();
        GlobalNetworkChecker.NetworkStateChanged(true);
        // The popup is still open with the typed name in it, so one more tap is enough, and the
        // task from the first attempt completes.
        flow.Tap("btnContinue");
        Assert.True(flow.Stage.Until(changing));
        Assert.Equal("Robert", UserNickNameManager.GetExistingName());
    }

    /// <summary>No team can see the name of a player who was never in one.</summary>
    [Theory]
    [InlineData("league")]
    [InlineData("race")]
    public void A_player_who_was_never_in_a_team_needs_no_teams_to_get_a_name(string what)
    {
        Backend.Faults["teams"] = Fault.Failing;
        // The constructor has already started a game with working teams. The restart makes the
        // game load while they fail.
        flow.Restart();
        flow.CloseAll();
        if (what == "league") StarLeaguePopup.Open().Forget();
        else
        {
            TolvarRaceHelper.EnterTolvarRaceAsync().Forget();
            flow.Await(nameof(TolvarRaceEnterPopup));
            flow.Tap("btnStart");
        }
        flow.Await(nameof(NameInputPopup));
        Write("Mika");
        flow.Stage.Until(() => what == "league" ? FirebaseRanking.GetGroupIndex() != 0 : TolvarHelper.IsRacing);
        Assert.Equal("Mika", UserNickNameManager.GetExistingName());
    }

    /// <summary>The team has the new name already: only the answer was lost.</summary>
    [Fact]
    public void A_lost_answer_takes_no_name_back()
    {
        flow.Stage.Until(Team.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        flow.Stage.Until(Team.UpdateMyInfoAsync());
        Backend.Faults["teams"] = Fault.Lost;
        Backend.Faults.Left = 1;
        // The change has to be reported as a success although an answer was lost, and it counts as
        // the player's one change.
        Assert.True(flow.Stage.Until(UserNickNameManager.ChangeNameAsync("Robert")));
        Assert.Equal(("Robert", false), (UserNickNameManager.GetExistingName(), UserNickNameManager.CanChangeName()));
    }
}
