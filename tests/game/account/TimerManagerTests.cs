namespace Zephra.Game.Tests;

public class TimerManagerTests
{
    static readonly TimerType type = TimerType.TeamRequestHeartCooltime;
    static readonly DateTime noon = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);

    readonly Stage stage = NewRun(noon);

    public TimerManagerTests() => Preferences.DeleteAll();

    static Stage NewRun(DateTime now)
    {
        var stage = new Stage();
        ServerTime.Instance.Set(now);
        return stage;
    }

    [Fact]
    public void ATimerEndsOnceAndAgainWhenItIsAddedAgain()
    {
        List<DateTime> ends = [];
        TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, end) => ends.Add(end));
        TimerManager.AddTimerSecond(type, 5);
        stage.Seconds(2);
        TimerManager.AddTimerSecond(type, 5);
        stage.Seconds(7);
        Assert.True(TimerManager.IsRunning(type));
        Assert.Empty(ends);
        stage.Seconds(4);
        Assert.False(TimerManager.IsRunning(type));
        Assert.Equal([noon.AddSeconds(10)], ends);

        TimerManager.AddTimerSecond(type, 1);
        stage.Seconds(2);
        Assert.Equal(2, ends.Count);
    }

    [Fact]
    public void ATimerThatEndsWhileTheGameIsClosedIsTold()
    {
        TimerManager.AddTimer(type, noon.AddHours(1));
        var nextRun = NewRun(noon.AddHours(2));
        List<DateTime> heard = [];
        TimerManager.AddListener(type, TimerEventType.TimerRunning, (_, _) => heard.Add(default));
        TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, end) => heard.Add(end));
        TimerManager.RemoveListener(TimerManager.AddListener(type, TimerEventType.TimerEnd, (_, _) => heard.Add(default)));
        nextRun.Seconds(1);
        Assert.Equal([noon.AddHours(1)], heard);
    }
}
