/*
 * Follows reminders from their registration with Alarm to the notice the player sees. The
 * constructor replaces App.Notify with a recorder that writes each notice as one line into shown,
 * so nothing reaches the desktop. Tests register reminders directly, or let LocalPush do it
 * through App.Pause or App.Quit, then move the wall clock and compare the lines. Alarm and
 * App.Notify are shared by all tests, so Dispose empties the one and restores the other.
 */
namespace Zephra.Game.Tests;

public sealed class ReminderTests : IDisposable
{
    readonly Func<Notification, bool> notify = App.Notify;
    readonly List<string> shown = [];

    public ReminderTests()
    {
        BeginAnew();
        App.Notify = notice =>
        {
            // TrimEnd removes the blanks that remain when a notice has no picture or background,
            // so a plain one reads "Pass: Come and play".
            shown.Add($"{notice.Title}: {notice.Text}{(notice.HasSound ? " ♪ " : "")}{notice.Picture} {notice.Background}".TrimEnd());
            return true;
        };
        LocalPush.Initialize();
    }

    public void Dispose()
    {
        Alarm.AllUnregister();
        App.Notify = notify;
    }

    static void Wait(double days)
    {
        // Moving the clock shows nothing by itself; the tick that follows looks for what is due.
        Clock.MoveWall(TimeSpan.FromDays(days));
        App.TickWhileMinimised();
    }

    [Fact]
    public void Players_are_reminded_while_they_are_away_and_not_after_their_return()
    {
        App.Pause(true);
        // The daily reminders take turns with four different messages.
        Assert.Equal(4, Alarm.Entrys.Where(entry => entry.key.StartsWith("DailyReward")).Select(entry => entry.msg).Distinct().Count());
        Wait(0.5);
        Assert.Empty(shown);
        Wait(1);
        Assert.Single(shown);
        Wait(4);
        Assert.Equal("Where did you?: Come back before it’s too late!", shown[1]);
        App.Pause(false);
        Assert.Empty(Alarm.Entrys);
    }

    [Fact]
    public void What_comes_due_after_the_end_of_the_game_is_kept()
    {
        App.Quit();
        Clock.MoveWall(TimeSpan.FromDays(2));
        PlayerState.Forget();
        // Two days on, what came due in the meantime is listed as missed, while the reminder for
        // the third day still waits among the entries.
        Assert.Equal(["DailyReward1", "Event_MOTHERSDAY_2026_5_5"], Alarm.Missed.Select(entry => entry.key));
        Assert.Contains(Alarm.Entrys, entry => entry.key == "DailyReward3");
    }

    [Fact]
    public void Reminders_can_be_switched_off()
    {
        LocalPush.IsEnabled = false;
        App.Pause(true);
        Assert.Empty(Alarm.Entrys);
    }

    [Theory]
    [InlineData(false, "It begins soon"), InlineData(true, "It begins\nsoon")]
    public void A_reminder_may_ring_and_have_a_picture_some_hours_from_now(bool bigText, string text)
    {
        Alarm.Register("race", "Race", "It begins\nsoon", 1.5, isSoundEnabled: true, bigText, "icon_app_128", "ui_card");
        // A time in the past is not shown, and it doesn't replace the earlier reminder with the
        // same key.
        Alarm.Register("race", "Race", "It began", -1);
        // One day divided by 24 is an hour. The reminder is due after 1.5 hours, so the first wait
        // is too short and the second, at 2 hours, shows it.
        Wait(1.0 / 24);
        Assert.Empty(shown);
        Wait(1.0 / 24);
        Assert.Equal([$"Race: {text} ♪ icon_app_128 ui_card"], shown);
    }

    [Fact]
    public void All_reminders_of_one_time_are_shown_but_none_that_the_computer_slept_through()
    {
        var evening = Clock.Now.Date.AddDays(1).AddHours(17);
        Alarm.Register("old", "Race", "It began", evening.AddHours(-6));
        Alarm.Register("pass", "Pass", "One day left", evening);
        Alarm.Register("daily", "Pass", "Come and play", evening);
        Wait(2);
        // The wait passes both 11:00 and 17:00 of the next day in one step. The reminder of 11:00
        // is dropped, and the two of 17:00 appear in the order of their registration.
        Assert.Equal(["Pass: One day left", "Pass: Come and play"], shown);
    }
}
