using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class DaysTests
{
    /// <summary>The player may use either of his computers, and their clocks may be wrong now and then.</summary>
    [Fact]
    public void Whoever_lives_the_same_days_has_the_same_in_the_end()
    {
        var faults = new DaysSoak(seed: 1, days: 12).Run();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The player has two computers and two social networks. He signs in and out, plays and buys, and the game is killed now and then.
    /// </summary>
    [Fact]
    public void Whoever_signs_in_and_out_and_is_killed_loses_nothing()
    {
        using var soak = new AccountSoak(seed: 1, steps: 60);
        var faults = soak.Run();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// His game stays open while he goes on at other computers, and requests are lost. "tools -- soak saves" does the same for longer.
    /// </summary>
    [Fact]
    public void Whoever_goes_on_elsewhere_while_his_game_is_open_loses_nothing_that_he_has_not_given_up()
    {
        string? fault = new SaveSoak(seed: 1, steps: 60).Run();
        Assert.True(fault == null, fault);
    }

    /// <summary>Kills the game while the player signs in: each time three frames later than the time before.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_is_killed_while_he_signs_in_loses_nothing(bool keepsOther)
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
