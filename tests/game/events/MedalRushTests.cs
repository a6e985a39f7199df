/*
 * Follows the medal rush, which lasts two days and counts the levels cleared in a row. Begin
 * resets the game and sets level and clock, and Clear then reports cleared levels at a given time.
 * The last test goes through a GameFlow instead, since it needs the popup and restarts.
 */
namespace Zephra.Game.Tests;

public sealed class MedalRushTests
{
    static void Begin(int levelIndex, string time)
    {
        BeginAnew();
        SetLevel(levelIndex);
        SetTime(time);
    }

    static void Clear(string time, int levels = 1)
    {
        SetTime(time);
        for (int i = 0; i < levels; i++) MedalRushManager.IncreaseMedalCount();
    }

    /// <summary>
    /// Two seconds of tolerance leave room for the time that the test itself takes.
    /// </summary>
    static void AssertRemaining(TimeSpan time) =>
        Assert.Equal(time.TotalSeconds, MedalRushManager.GetRemainTime().TotalSeconds, tolerance: 2);

    [Theory]
    [InlineData(64, "2027-03-01 20:00:00", false)]
    [InlineData(65, "2027-03-01 18:59:00", false)]
    [InlineData(65, "2027-03-01 19:01:00", true)]
    public void The_first_rush_begins_in_the_evening(int levelIndex, string time, bool isOpen)
    {
        Begin(levelIndex, time);
        MedalRushManager.StartEvent();
        MedalRushManager.IncreaseMedalCount();
        Assert.Equal((isOpen, isOpen ? 1 : 0), (MedalRushManager.CanPlayEvent(), MedalRushManager.MedalRushCount));
        // The two days count from 19:00 and not from the call: at 19:01 one minute is already
        // gone.
        if (isOpen) AssertRemaining(new(1, 23, 59, 0));
    }

    /// <summary>A level that is cleared after the end of a rush counts for the next rush.</summary>
    [Fact]
    public void One_rush_follows_the_other()
    {
        Begin(65, "2027-03-01 20:00:00");
        Clear("2027-03-01 20:00:00", levels: 4);
        MedalRushManager.CheckShowPopup = 3;
        // The first rush ended at 19:00, so this level opens a new one with the full two days. It
        // replaces the four medals with one and resets CheckShowPopup.
        Clear("2027-03-03 19:30:00");
        Assert.Equal((1, 0), (MedalRushManager.MedalRushCount, MedalRushManager.CheckShowPopup));
        AssertRemaining(TimeSpan.FromDays(2));

        SetTime("2027-04-20 08:00:00");
        AssertRemaining(TimeSpan.FromDays(2));
        Assert.Equal(0, MedalRushManager.MedalRushCount);

        // A stored date that can't be read must lead to a new rush, not to an error.
        Preferences.SetText($"START_MEDAL_RUSH_DATE_KEY@{Period.Day()}", "soon");
        SetTime("2027-04-20 11:00:00");
        MedalRushManager.Update();
        AssertRemaining(TimeSpan.FromDays(2));
    }

    /// <summary>A cleared level shows its medal. If the program ends during a level, the streak ends.</summary>
    [Fact]
    public void A_clear_shows_its_medal_and_an_unfinished_level_ends_the_streak()
    {
        var flow = new GameFlow(cleared: 66);
        SetTime("2027-03-01 20:00:00");
        StarterKitManager.SetShownPopup();
        flow.Enter(66);
        flow.End(isClear: true);
        flow.Await(nameof(MedalRushPopup));
        flow.Stage.Seconds(0.6);
        Assert.Equal((1, 1), (MedalRushManager.MedalRushCount, MedalRushManager.CheckShowPopup));
        Restart();
        Assert.Equal(1, MedalRushManager.MedalRushCount);

        // This level is entered but not ended before the restart, which costs the medal that the
        // first restart had left.
        flow.Enter(67);
        Restart();
        Assert.Equal(0, MedalRushManager.MedalRushCount);

        // MoveWall takes a difference, so both restarts end up at 21:00 on the first evening, well
        // within the rush. A lost medal thus can't come from its end.
        void Restart() => flow.Restart(() =>
            Clock.MoveWall(new DateTime(2027, 3, 1, 21, 0, 0, DateTimeKind.Local).ToUniversalTime() - Clock.UtcNow));
    }
}
