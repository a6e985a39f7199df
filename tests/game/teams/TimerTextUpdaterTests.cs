/*
 * Checks the text of countdowns, first the pure formatting for each place and then a live label
 * driven by a timer.
 */
using QarthPlatform.Trovan.Kit;

namespace Zephra.Game.Tests;

public sealed class TimerTextUpdaterTests
{
    /// <summary>
    /// Parts of a second are cut off, not rounded: 59.9 seconds read 59. The same format may change
    /// its shape with the length, as Heart shows hours only once there are days, and Reward drops
    /// the hours of exactly two days.
    /// </summary>
    [Theory]
    [InlineData(TimerFormat.Default, "1.02:03:04", "1D 02:03:04")]
    [InlineData(TimerFormat.Default, "00:59:59.9", "00:59:59")]
    [InlineData(TimerFormat.Event, "2.05:00:00", "2D 05h")]
    [InlineData(TimerFormat.Bundle, "05:00:01", "05:00:01")]
    [InlineData(TimerFormat.Heart, "00:30:00", "30:00")]
    [InlineData(TimerFormat.Heart, "1.00:30:00", "1D 00:30:00")]
    [InlineData(TimerFormat.Reward, "2.00:00:00", "2 Days")]
    [InlineData(TimerFormat.Reward, "2.03:07:00", "2d 3h")]
    [InlineData(TimerFormat.Reward, "03:07:00", "3h 07m")]
    [InlineData(TimerFormat.Reward, "00:45:00", "45m")]
    [InlineData(TimerFormat.Reward, "00:00:30.5", "00:00:30")]
    public void A_countdown_is_written_as_its_place_wants_it(TimerFormat format, string rest, string text) =>
        Assert.Equal(text, TimerTextUpdater.Format(TimeSpan.Parse(rest), format));

    [Fact]
    public void A_countdown_says_and_tells_when_it_is_over()
    {
        var stage = BeginAnew();
        var label = new Label("", new());
        int ends = 0;
        TimerManager.AddTimerSecond(TimerType.TeamRequestHeartCooltime, 5);
        new SceneObject("rest")
        {
            label, new TimerTextUpdater(label, TimerType.TeamRequestHeartCooltime, TimerFormat.Heart, () => ends++),
        }.SetParent(null);
        // 2.5 of 5 seconds are left, which reads 00:02. At 7.5 seconds the timer is long over, and
        // the count of 1 shows that the end isn't told again in later frames.
        stage.Seconds(2.5);
        Assert.Equal(("00:02", 0), (label.Text, ends));
        stage.Seconds(5);
        Assert.Equal(("Finished!", 1), (label.Text, ends));
    }
}
