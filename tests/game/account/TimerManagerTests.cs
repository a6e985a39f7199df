/*
 * Tests the game's two kinds of timers: TimerManager's, which have a type, listeners and a store
 * that can be exchanged, and TimeManager's countdowns, which have a text id and may write into a
 * label. Each test begins at noon on a new stage, and time passes only as the test lets it, so the
 * expected ends can be given exactly.
 */
namespace Zephra.Game.Tests;

public sealed class TimerManagerTests
{
    static readonly TimerType type = TimerType.TeamRequestHeartCooltime;
    static readonly DateTime noon = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);

    readonly Stage stage = BeginAnew();

    public TimerManagerTests() => SetTime(noon);

    [Fact]
    public void A_timer_ends_once_and_again_when_it_is_added_again()
    {
        List<DateTime> ends = [];
        TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, end) => ends.Add(end));
        TimerManager.AddTimerSecond(type, 5);
        stage.Seconds(2);
        // The timer still runs, so five seconds are added to its end, which moves from noon + 5 to
        // noon + 10. It must run after 9 seconds and be over after 13.
        TimerManager.AddTimerSecond(type, 5);
        stage.Seconds(7);
        Assert.True(TimerManager.IsRunning(type));
        Assert.Empty(ends);
        stage.Seconds(4);
        Assert.False(TimerManager.IsRunning(type));
        // The listener gets the planned end, not the moment at which it was noticed.
        Assert.Equal([noon.AddSeconds(10)], ends);

        TimerManager.AddTimerSecond(type, 1);
        stage.Seconds(2);
        Assert.Equal(2, ends.Count);

        TimerManager.AddTimer(type, min: 1);
        TimerManager.ClearTimer(type);
        // 61 seconds would have ended the timer of one minute, had it not been cleared.
        stage.Seconds(61);
        Assert.Equal(2, ends.Count);
    }

    [Fact]
    public void A_countdown_has_an_id_of_its_own()
    {
        List<string> heard = [];
        var label = new SceneObject("text").Add(new Label("", Tone.Paper.Letters(20)));
        Start("shown", 1.5, label);
        // The id is taken, so this changes nothing: the label still counts down from 1.5 seconds.
        Start("shown", 100);
        // A countdown whose end has passed calls back all the same.
        Start("over", -5);
        Start("stopped", 1);
        TimeManager.StopTimer("stopped");
        stage.Seconds(0.5);
        Assert.Equal(("00:00:01", "over"), (label.Text, heard.Single()));
        stage.Seconds(2);
        // "shown" can still be found after its end, whereas a stopped countdown is gone and never
        // calls back.
        Assert.Equal(("Finished!", 2, true, false),
            (label.Text, heard.Count, TimeManager.GetTimer("shown") != null, TimeManager.GetTimer("stopped") != null));

        void Start(string id, double seconds, Label? text = null) =>
            TimeManager.StartTimer(id, ServerTimeManager.Now.AddSeconds(seconds), text, endCallback: () => heard.Add(id));
    }

    [Fact]
    public void A_timer_that_ends_while_the_game_is_closed_is_told()
    {
        TimerManager.AddTimer(type, noon.AddHours(1));
        var nextRun = new Stage();
        SetTime(noon.AddHours(2));
        List<DateTime> heard = [];
        // These listeners add a default date, so a wrong call would show up in the list: one for a
        // timer that is no longer running, and one that was removed.
        TimerManager.AddListener(type, TimerEventType.TimerRunning, (_, _) => heard.Add(default));
        TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, end) => heard.Add(end));
        TimerManager.RemoveListener(TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, _) => heard.Add(default)));
        nextRun.Seconds(1);
        Assert.Equal([noon.AddHours(1)], heard);
    }

    sealed class OtherStore : Dictionary<int, (DateTime Start, DateTime End)>, ITimerDataSource
    {
        public bool GetTimer(int key, out DateTime startTime, out DateTime endTime)
        {
            // For an unknown key, TryGetValue leaves both times at their defaults, and the result
            // is false.
            bool isThere = TryGetValue(key, out var timer);
            (startTime, endTime) = timer;
            return isThere;
        }

        public void SaveTimer(int key, DateTime startTime, DateTime endTime) => this[key] = (startTime, endTime);
        public void ClearTimer(int key) => Remove(key);
    }

    [Fact]
    public void Another_store_keeps_the_timers_from_then_on()
    {
        TimerManager.AddTimerSecond(type, 5);
        var store = new OtherStore();
        TimerManager.Initialize(store);
        // The timer in the former store isn't carried over.
        Assert.False(TimerManager.IsRunning(type));
        TimerManager.AddTimerSecond(type, 5);
        Assert.Equal((true, 1), (TimerManager.IsRunning(type), store.Count));
        TimerManager.ClearTimer(type);
        Assert.Empty(store);
    }
}
