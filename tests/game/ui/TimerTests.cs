/*
 * Checks a countdown on a label, an object that returns itself to its pool, and named moments to
 * wait for. The tests move time forward through the stage. Start fixes an end on the clock and
 * hands the timer functions to ask: whether to go on, what is left and what to do at the end. The
 * field ends counts how often that last one ran.
 */
namespace Zephra.Game.Tests;

public sealed class TimerTests
{
    readonly Stage stage = BeginAnew();
    readonly Label label = new("before", new());
    readonly Timer timer;
    int ends;

    public TimerTests()
    {
        timer = new(label);
        new SceneObject("timer") { label, timer }.SetParent(null);
    }

    void Start(TimeSpan time)
    {
        var end = Clock.UtcNow + time;
        timer.StartTimer(() => Clock.UtcNow < end, () => end - Clock.UtcNow, () => ends++, "FINISHED");
    }

    /// <summary>
    /// From 24 hours on whole days are told, rounded down: 47 hours give "1 day".
    /// </summary>
    [Theory]
    [InlineData("2.03:00:00", "2 days")]
    [InlineData("1.23:00:00", "1 day")]
    [InlineData("23:59:59", "23:59:59")]
    [InlineData("00:00:05", "00:00:05")]
    public void The_text_tells_what_remains(string time, string text)
    {
        Start(TimeSpan.Parse(time));
        Assert.Equal(text, label.Text);
    }

    [Fact]
    public void Started_again_it_ends_once()
    {
        Start(TimeSpan.FromSeconds(3));
        // The second start replaces the first, whose end after 3 seconds must neither stop the
        // timer nor count.
        Start(TimeSpan.FromSeconds(5));
        stage.Seconds(3.5);
        Assert.True(timer.IsTimerWorking);
        stage.Seconds(2.5);
        Assert.Equal((1, "FINISHED", false), (ends, label.Text, timer.IsTimerWorking));
    }

    [Fact]
    public void Stopped_it_keeps_its_text_and_tells_nobody()
    {
        Start(TimeSpan.Zero);
        // With no time left at the start, the text isn't touched and, as the 0 below shows, no end
        // is told.
        Assert.Equal("before", label.Text);
        Start(TimeSpan.FromSeconds(2));
        timer.StopTimer();
        stage.Seconds(3);
        Assert.Equal((0, "00:00:02", false), (ends, label.Text, timer.IsTimerWorking));
    }

    [Fact]
    public void Stopped_in_its_last_frame_it_does_not_end()
    {
        bool isOn = true;
        Stop().Forget();
        timer.StartTimer(() => isOn, () => default, () => ends++, "FINISHED");
        stage.Seconds(3);
        Assert.Equal((0, "00:00:00"), (ends, label.Text));

        async Task Stop()
        {
            await After.Seconds(1);
            // The condition fails in the same frame in which the timer is stopped. The stop must
            // win, so neither the callback nor "FINISHED" may follow.
            isOn = false;
            timer.StopTimer();
        }
    }

    [Fact]
    public void A_pooled_object_gives_itself_back_after_its_time_each_time()
    {
        Templates.Add("Toast", () => new SceneObject("Toast") { new ObjectRemoveTimer(1) });
        var toast = Pool.GetItem("Toast");
        stage.Seconds(0.9);
        Assert.True(toast.IsLive);
        stage.Seconds(0.2);
        Assert.Same(toast, Pool.GetItem("Toast"));
        stage.Seconds(0.9);
        // The second use has its own full second: 0.9 after being taken again, the object is still
        // out.
        Assert.True(toast.IsLive);
    }

    [Fact]
    public void A_moment_to_wait_for_is_kept()
    {
        Assert.Null(QarthModule.Utility.TimerManager.GetTimer("rest"));
        QarthModule.Utility.TimerManager.SetTimer("rest", Clock.Now.AddSeconds(3723));
        var rest = QarthModule.Utility.TimerManager.GetTimer("rest")!;
        // 3723 = 3600 + 2 * 60 + 3 seconds.
        Assert.Equal("01:02:03", rest.Display);
        stage.Seconds(1);
        // Argument 1 is the minutes beside the full hours, 2 and not 62.
        Assert.Equal("2 min", rest.DisplayByFormat("{1} min"));
        Assert.False(rest.IsDone);
        // The moment is compared with the wall clock, so moving that by two hours passes the 3722
        // seconds left without any frames.
        Clock.MoveWall(TimeSpan.FromHours(2));
        Assert.True(rest.IsDone);
    }
}
