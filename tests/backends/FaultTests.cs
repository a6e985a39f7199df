using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

public sealed class FaultTests : TestServices
{
    /// <summary>The longest time from the program's start to the lobby if the services tell the time.</summary>
    const double UsualSeconds = 2;

    /// <summary>
    /// The additional seconds for which the game waits if the services don't tell the time. It waits for no other service.
    /// </summary>
    const double SecondsForTime = 5;

    /// <summary>Plays a level, and checks that it's saved, and that the player isn't told of the services' trouble.</summary>
    void Play()
    {
        var flow = new GameFlow(cleared: 3);
        Assert.InRange(Clock.SinceStart, 1.5, UsualSeconds + (Backend.Faults["time"] == Fault.None ? 0 : SecondsForTime));
        flow.Tap("btnPlay");
        flow.Begin(3);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        flow.Restart();
        Assert.Equal(("LEVEL-5", null), (GameFlow.NextLevel, GameFlow.Popup));
    }

    [Theory]
    [InlineData(Fault.None)]
    [InlineData(Fault.Slow)]
    [InlineData(Fault.Silent)]
    [InlineData(Fault.Failing)]
    public void The_game_goes_on_without_its_services(Fault fault)
    {
        if (fault is Fault.Slow or Fault.Silent) (Stage.IsOthersTurn, Stage.HasOpenLines) = (() => false, true);
        Backend.Faults[""] = fault;
        Play();
    }

    /// <summary>The player's connection is good: only the service that this tab needs has failed.</summary>
    [Theory]
    [InlineData("leaderboards", "Rank")]
    [InlineData("teams", "Team")]
    [InlineData("teamchat", "Team")]
    public void A_tab_without_its_service_says_so(string service, string tab)
    {
        var flow = new GameFlow(cleared: 36);
        flow.Stage.Until(() => LoadingHandler.IsInitSyncComplete && KaironHelper.IsReady);
        flow.Stage.Until(TeamDBController.Instance.CreateMyTeamAsync("Kite Club", "", 0, 0, isClosed: false));
        Backend.Faults[service] = Fault.Failing;
        flow.Restart();
        flow.CloseAll();
        flow.Tap(tab);
        flow.Stage.Until(() => World.All<Label>().Any(label =>
            label.Owner.IsLive && label.Text == "Server connection is unstable.\nPlease try again later."));
    }

    [Theory]
    [InlineData(Fault.Lying)]
    [InlineData(Fault.Unauthorised)]
    public void No_single_service_can_stop_the_game(Fault fault)
    {
        foreach (string service in Backend.Names)
        {
            Backend.Faults.Mend();
            Backend.Faults[service] = fault;
            Play();
        }
    }
}
