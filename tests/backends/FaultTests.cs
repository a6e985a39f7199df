using Zephra.Game.Tests;

namespace Zephra.Backends.Tests;

public sealed class FaultTests : TestServices
{
    /// From the program's start to the lobby.
    const double UsualSeconds = 2;

    /// A level is played and kept, no later than with good services, and nobody hears of their trouble who hasn't asked for one.
    void Play()
    {
        var flow = new GameFlow(cleared: 3);
        Assert.InRange(Clock.SinceStart, 1.5, UsualSeconds);
        flow.Tap("btnPlay");
        flow.Begin(3);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        flow.Restart();
        Assert.Equal(("LEVEL - 5", null), (GameFlow.NextLevel, GameFlow.Popup));
    }

    [Theory]
    [InlineData(Fault.None)]
    [InlineData(Fault.Slow)]
    [InlineData(Fault.Silent)]
    [InlineData(Fault.Failing)]
    public void The_game_goes_on_without_its_services(Fault fault)
    {
        if (fault is Fault.Slow or Fault.Silent) Stage.IsOthersTurn = static () => false;
        Backend.Faults[""] = fault;
        Play();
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
