using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class DaysTests
{
    /// <summary>The player may use either of two computers, and their clocks may be wrong now and then.</summary>
    [Fact]
    public void The_same_days_bring_the_same_in_the_end()
    {
        var faults = new DaysSoak(seed: 1, days: 12).Run();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// A player with two computers and two social networks signs in and out, plays and buys, and the game is killed now and then.
    /// </summary>
    [Fact]
    public void Signing_in_and_out_loses_nothing_even_if_the_game_is_killed()
    {
        using var soak = new AccountSoak(seed: 1, steps: 60);
        var faults = soak.Run();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The game stays open while the player goes on at other computers, and requests are lost. "tools -- soak saves" does the same for
    /// longer.
    /// </summary>
    [Fact]
    public void Going_on_elsewhere_while_the_game_is_open_loses_only_what_is_given_up()
    {
        string? fault = new SaveSoak(seed: 1, steps: 60).Run();
        Assert.True(fault == null, fault);
    }

    /// <summary>Kills the game while the player signs in: each time three frames later than the time before.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Killing_the_game_during_a_sign_in_loses_nothing(bool keepsOther)
    {
        bool isOver = false;
        for (int frames = 0; !isOver; frames += 3)
        {
            using var soak = new AccountSoak();
            isOver = soak.Sweep(keepsOther, frames, out var faults);
            Assert.True(faults.Count == 0, $"after {frames} frames: {string.Join('\n', faults)}");
        }
    }
}
