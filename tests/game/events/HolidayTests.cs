/*
 * Checks the calendar of the events: when each runs, which year it belongs to, and what becomes of
 * its records, rewards and reminders. Most tests set the clock and ask EventManager directly,
 * without pages or popups. Where an event has to be running, EventManager.Init must follow the
 * change of time, since it is Init that starts an event and makes Running available.
 */
namespace Zephra.Game.Tests;

public sealed class HolidayTests
{
    public HolidayTests()
    {
        BeginAnew();
        Root.Reload();
    }

    [Theory]
    [InlineData("2027-01-31 23:59:59", EVENT_TYPE.NONE)]
    [InlineData("2027-02-01 00:00:00", EVENT_TYPE.VALENTINE)]
    [InlineData("2027-02-14 23:59:59", EVENT_TYPE.VALENTINE)]
    [InlineData("2027-02-15 00:00:00", EVENT_TYPE.NONE)]
    [InlineData("2027-12-01 23:59:59", EVENT_TYPE.THANKSGIVINGDAY)]
    [InlineData("2027-12-16 00:00:00", EVENT_TYPE.CHRISTMAS)]
    [InlineData("2028-01-02 23:59:59", EVENT_TYPE.CHRISTMAS)]
    [InlineData("2028-01-03 00:00:00", EVENT_TYPE.NONE)]
    public void An_event_runs_from_its_first_midnight_to_its_last(string time, EVENT_TYPE type)
    {
        SetTime(time);
        Assert.Equal(type, EventManager.GetEventType());
    }

    [Theory]
    [InlineData("2027-06-01", "2027-01-02", "12/16/2027, 12/24/2027, 01/02/2028")]
    [InlineData("2027-12-20", "2028-01-02", "12/16/2027, 12/24/2027, 01/02/2028")]
    [InlineData("2028-01-01", "2028-01-02", "12/16/2027, 12/24/2027, 01/02/2028")]
    [InlineData("2028-01-03", "2028-01-02", "12/16/2028, 12/24/2028, 01/02/2029")]
    public void Christmas_takes_the_new_year_along(string day, string end, string reminders)
    {
        SetTime(day);
        // GetEndDate gives the last second of the final day: January 2 becomes January 2,
        // 23:59:59. It belongs to the latest Christmas that has begun, so in June it lies in the
        // past. The reminders move on to the next Christmas only once this one is over.
        Assert.Equal(DateTime.Parse(end).AddDays(1).AddSeconds(-1), EventManager.GetEndDate(EVENT_TYPE.CHRISTMAS));
        Assert.Equal(reminders, string.Join(", ", EventManager.GetEventByType(EVENT_TYPE.CHRISTMAS)!.GetLocalPushInfo()
            .Select(push => $"{push.date:MM/dd/yyyy}")));
    }

    /// <summary>An event's number differs from that of its mode.</summary>
    [Fact]
    public void Every_event_has_its_own_mode()
    {
        foreach (var info in EventManager.EventInfos)
        {
            Assert.Same(info, ((HolidayMode)info.Mode).Event);
            Assert.Equal(15, info.Levels.levelRecords.Count);
        }
    }

    [Fact]
    public void Christmas_ends_in_January_and_its_records_last_until_the_next_first_event()
    {
        SetLevel(30);
        SetTime("2027-12-31 23:00:00");
        EventManager.Init();
        var christmas = EventManager.Running!;
        // From December 31, 23:00, to the end of January 2 there are 2 days, 59 minutes and 59
        // seconds.
        Assert.Equal(new(2, 0, 59, 59), EventManager.GetRemainDate());
        christmas.Levels.levelRecords[0].record.isClear = true;
        christmas.Levels.levelRecords[0].SaveContext();

        foreach (string time in (string[])["2028-01-01 00:00:00", "2028-01-20 12:00:00"])
        {
            SetTime(time);
            EventManager.Init();
            // One cleared level makes index 1 the next. It stays so during the event and after it,
            // and the year remains 2027 in January.
            Assert.Equal((2027, 1), (EventManager.GetLastEventYear(), EventManager.GetCurrEventLevelIndex(EVENT_TYPE.CHRISTMAS)));
        }
        SetTime("2028-02-01 00:00:00");
        Assert.False(EventManager.IsActivated());
        // The date alone doesn't start Valentine's event. Init does, and with the new year it also
        // clears the Christmas records, so the index returns to 0.
        EventManager.Init();
        Assert.True(EventManager.IsActivated());
        Assert.Equal((2028, 0), (EventManager.GetLastEventYear(), EventManager.GetCurrEventLevelIndex(EVENT_TYPE.CHRISTMAS)));
    }

    [Fact]
    public void The_last_reward_brings_the_events_ball()
    {
        SetTime("2027-02-10 12:00:00");
        EventManager.Init();
        var info = EventManager.Running!;
        // With all 15 levels cleared, each reward can be claimed, so the order of the claims is up
        // to the test.
        foreach (var level in info.Levels.levelRecords) level.record.isClear = true;
        var ball = Root.Data.starQuest.FindBallByName("Heart")!;
        Assert.True(EventManager.GetReward(info, 1));
        Assert.False(BallSkins.Owns(ball));
        // GetBall names the ball that a reward would bring, and returns null once the player owns
        // it.
        Assert.Same(ball, EventManager.GetBall(info, 2));
        Assert.True(EventManager.GetReward(info, 2));
        Assert.True(BallSkins.Owns(ball));
        Assert.Null(EventManager.GetBall(info, 2));
    }

    [Fact]
    public void Players_are_reminded_of_what_is_still_to_come()
    {
        SetTime("2027-12-20 12:00:00");
        LocalPush.Initialize();
        // The pause sets the alarms. The reminder for December 16 has passed by then, so the list
        // starts with December 24 and goes on into the next year.
        App.Pause(true);
        Assert.Equal(["Event_CHRISTMAS_2027_12_24", "Event_CHRISTMAS_2028_1_2", "Event_VALENTINE_2028_2_2"],
            Alarm.Entrys.OrderBy(entry => entry.time).Select(entry => entry.key).Where(key => key.StartsWith("Event")).Take(3));
        App.Pause(false);
    }
}
