/*
 * Checks that App.Quit asks MayQuit, then pauses, then quits. The events are static, so Dispose
 * removes the handlers that the constructor added.
 */
namespace Zephra.Engine.Tests;

public sealed class AppTests : IDisposable
{
    readonly List<string> calls = [];
    bool mayQuit;

    public AppTests()
    {
        World.Reset();
        App.MayQuit += Ask;
        App.Paused += Hear;
        App.Quitting += Quit;
    }

    public void Dispose()
    {
        App.MayQuit -= Ask;
        App.Paused -= Hear;
        App.Quitting -= Quit;
        World.Reset();
    }

    bool Ask() => mayQuit;
    void Quit() => calls.Add("quitting");

    void Hear(bool paused)
    {
        calls.Add($"paused {paused}");
        // Thrown after recording, to show that a failing listener doesn't stop the quitting.
        throw new("oops");
    }

    [Fact]
    public void Closing_pauses_and_quits_once_unless_somebody_says_no()
    {
        App.Quit();
        Assert.False(App.IsQuitting);
        mayQuit = true;
        App.Pause(true); // the window is minimised
        // The app is already paused, so no second "paused True" is expected.
        App.Quit();
        App.Quit();
        Assert.True(App.IsQuitting);
        Assert.Equal(["paused True", "quitting"], calls);
    }
}
