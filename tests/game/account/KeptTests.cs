/*
 * Checks how Kept and KeptDays store values under a name in the preferences: what they return for
 * missing or damaged entries, which values go with the player, and how those of different days
 * stay apart. The tests write, then move the clock or swap the stored values, and read again. Each
 * starts with empty preferences on 1 March 2027, which the constructor sees to.
 */
namespace Zephra.Game.Tests;

public sealed class KeptTests
{
    /// <summary>
    /// The kind is UTC, and AddDays keeps it, so SetTime sets the same moment in any time zone.
    /// </summary>
    static readonly DateTime today = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);

    public KeptTests()
    {
        BeginAnew();
        SetTime(today);
    }

    /// <summary>
    /// Records compare a List by reference, so the test of damaged entries looks only at the name.
    /// </summary>
    sealed record Team(string Name, List<int> Levels);

    // ---- One value ----

    [Theory]
    [InlineData(1, true)]
    [InlineData("DONE", true)]
    [InlineData("yes", true)]
    [InlineData("no", false)]
    [InlineData("", false)]
    [InlineData(0, false)]
    [InlineData(null, false)]
    public void Whatever_early_versions_wrote_for_yes_and_no_is_understood(object? saved, bool isSo)
    {
        if (saved != null) Preferences.Set("seen", saved);
        Assert.Equal(isSo, new Kept<bool>("seen").Value);
    }

    [Fact]
    public void What_is_written_comes_back_and_what_is_usual_leaves_no_trace()
    {
        // Each value differs from the default of its Kept, so it has to be stored even if it is
        // false, 0 or empty.
        Check(new Kept<bool>("a", true), false);
        Check(new Kept<int>("b", 7), 0);
        Check(new Kept<float>("c"), 0.25f);
        Check(new Kept<string>("d", "nobody"), "");
        Check(new Kept<DayOfWeek?>("e"), DayOfWeek.Sunday);
        Check(new Kept<DateTime>("f"), new(2027, 2, 28, 23, 59, 58));
        Check(new Kept<List<int>>("g", [3]), []);
        Check(new Kept<bool>("h")["red"][5], true);
        Check(new Kept<(string, int)>("i"), ("", 5));
        Assert.Empty(Preferences.Copy());

        static void Check<T>(Kept<T> kept, T value)
        {
            T usual = kept.Value;
            kept.Value = value;
            Assert.Equal(value, kept.Value);
            // Writing the default has to remove the entry, or the preferences wouldn't be empty at
            // the end.
            kept.Value = usual;
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{"Name":""")]
    [InlineData(5)]
    public void In_place_of_what_is_damaged_stands_the_usual(object damaged)
    {
        Preferences.Set("team", damaged);
        Assert.Equal("new", new Kept<Team>("team", new("new", [])).Value.Name);
    }

    /// <summary>
    /// At first, no list is stored. Adding to the default one must have no effect: else the next player would find what was added.
    /// </summary>
    [Fact]
    public void A_list_that_was_changed_counts_only_once_it_is_kept()
    {
        var levels = new Kept<List<int>>("levels", []);
        levels.Value.Add(1);
        Assert.Empty(levels.Value);
        // This stores [2], as the 1 went into a list that was never assigned. The 3 is lost in the
        // same way.
        levels.Value = [.. levels.Value, 2];
        levels.Value.Add(3);
        Assert.Equal([2], levels.Value);
    }

    [Fact]
    public void A_date_that_no_rule_can_have_written_is_none()
    {
        var offer = new Kept<DateTime>("offer") { MaxAhead = TimeSpan.FromDays(7) };
        var inAWeek = ServerTimeManager.Today.AddDays(7);
        // Seven days ahead is still within MaxAhead; 30 days are beyond it and read as the
        // default.
        offer.Value = inAWeek;
        Assert.Equal(inAWeek, offer.Value);
        offer.Value = ServerTimeManager.Today.AddDays(30);
        Assert.Equal(default, offer.Value);
    }

    // ---- Values of the player and of the computer ----

    [Fact]
    public void The_computers_values_outlast_players_and_do_not_go_with_them()
    {
        var volume = new Kept<float>("volume", 1) { StaysHere = true };
        var stars = new Kept<int>("stars");
        (volume.Value, stars.Value) = (0.5f, 30);
        // Taken before the deletion, this must still hold the 30 stars when Replace brings them
        // back.
        var travelling = DeviceSettings.PlayersValues;
        Assert.Equal(["stars"], travelling.Keys);

        DeviceSettings.DeletePlayersValues();
        Assert.Equal((0.5f, 0), (volume.Value, stars.Value));

        // The player sits down at the other computer.
        volume.Value = 0.75f;
        // Values from elsewhere mustn't overrule this computer's volume, even under such a key.
        travelling["here/volume"] = 0.1f;
        DeviceSettings.Replace(travelling);
        Assert.Equal((0.75f, 30), (volume.Value, stars.Value));
    }

    // ---- Periods ----

    [Fact]
    public void A_visit_to_another_day_changes_nothing_of_this_one()
    {
        var broken = new Kept<int>("broken") { Of = Period.Day };
        broken.Value = 5;
        // Each wrong day starts at 0 and gets its own 9, while today's 5 stays, however far the
        // clock jumps.
        foreach (int wrong in (int[])[4000, -800])
        {
            SetTime(today.AddDays(wrong));
            Assert.Equal(0, broken.Value);
            broken.Value = 9;
            SetTime(today);
            Assert.Equal(5, broken.Value);
        }
        Assert.Equal(9, broken.In(Period.NumberOf(today.AddDays(4000))).Value);
    }

    [Fact]
    public void Of_the_past_so_much_is_kept_as_anybody_asks_for()
    {
        var broken = new Kept<int>("broken") { Of = Period.Day };
        var starts = new Kept<int>("starts") { Of = Period.Day, StaysHere = true };
        for (int day = 0; day < 400; day++)
        {
            SetTime(today.AddDays(day));
            broken.Value = starts.Value = day + 1;
        }
        Assert.Equal((400, 400, 399), (broken.Value, starts.Value, broken.In(Period.NumberOf(today.AddDays(398))).Value));
        // Old periods have to go: of 400 days, 30 to 70 may remain for the player's value, but
        // just one for the computer's.
        Assert.InRange(broken.Periods.Count(), 30, 70);
        Assert.Single(starts.Periods);
    }

    // ---- Days ----

    [Fact]
    public void Days_count_once_each_and_not_before_they_are_there()
    {
        var days = new KeptDays("days");
        Assert.Equal((0, null, false), (days.Count, days.Last, days.HasToday));
        for (int day = 0; day < 100; day++)
        {
            SetTime(today.AddDays(day));
            Assert.False(days.HasToday);
            days.AddToday();
            days.AddToday();
            Assert.Equal((day + 1, ServerTimeManager.Today, true), (days.Count, days.Last, days.HasToday));
        }
        // Day 500 counts only once the clock gets there: on day 99 the count is 100, and on day
        // 501 it is 101.
        SetTime(today.AddDays(500));
        days.AddToday();
        SetTime(today.AddDays(99));
        Assert.Equal((100, ServerTimeManager.Today, true), (days.Count, days.Last, days.HasToday));
        SetTime(today.AddDays(100));
        Assert.False(days.HasToday);
        SetTime(today.AddDays(2));
        Assert.True(days.HasToday);
        SetTime(today.AddDays(501));
        Assert.Equal((101, false), (days.Count, days.HasToday));
    }
}
