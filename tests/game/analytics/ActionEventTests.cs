/*
 * Tests the counts that report to analytics when they change or reach a threshold, and the play
 * time that is measured in steps. The test class is itself the sender, so the names of the events
 * land in a list, in the order in which they were sent. Counts are changed either through the
 * static ActionEventManager or on an ActionEvent of the test's own, and the clock is moved to make
 * the installation older.
 */
namespace Zephra.Game.Tests;

public sealed class ActionEventTests : IDisposable, IAnalyticsSender
{
    readonly List<string> events = [];
    readonly Stage stage = BeginAnew();

    public ActionEventTests() => Assert.True(AnalyticsHelper.AddSender(this));

    /// <summary>
    /// The helper is static and takes one sender of each type, so the next test couldn't add its
    /// own if this one stayed.
    /// </summary>
    public void Dispose() => AnalyticsHelper.RemoveSender(this);

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.FIREBASE;

    void IAnalyticsSender.SendLog(string eventName, EventParameters parameters) => events.Add(eventName);

    /// <summary>
    /// A new count can cause three events: one for a young installation, the count itself, and the mark that the count has reached. Only
    /// the count is reported more than once.
    /// </summary>
    [Fact]
    public void A_count_tells_its_marks_once()
    {
        // At 3 only the count is reported. At 4 all three events come, at + 0 nothing does, and at
        // 5 the count comes alone.
        ActionEventManager.AddValue("AEO_RVADS", 3);
        ActionEventManager.AddValue("AEO_RVADS", 1);
        ActionEventManager.AddValue("AEO_RVADS", 0);
        ActionEventManager.AddValue("AEO_RVADS", 1);
        Assert.Equal(["AEO_RVADS", "AEO_RVADS_CV30", "AEO_RVADS", "AEO_RVADS_4", "AEO_RVADS"], events);
    }

    sealed class Makers : ActionEventConfigHelper
    {
        /// <summary>
        /// The row with a null key and the one without a boundary mustn't spoil the first, which
        /// sets the boundary to 2.
        /// </summary>
        public override void Init() => Complete(FirebaseActionEventConfigHelper.Read(
            """[{"key": "AEO_CONT_CV30", "cv30BoundaryValue": 2}, {"key": null}, {"key": "AEO_ODD"}]"""));
    }

    [Fact]
    public void The_studio_may_ask_for_another_boundary_and_old_installations_for_none()
    {
        ActionEventManager.SetActionEventConfigHelper(new Makers());
        ActionEventManager.AddValue("AEO_CONT", 1);
        ActionEventManager.AddValue("AEO_CONT", 1);
        // The first step reports the count and its mark 1. The second reaches the boundary, and
        // its event comes before the count.
        Assert.Equal(["AEO_CONT", "AEO_CONT_1", "AEO_CONT_CV30", "AEO_CONT"], events);
        events.Clear();
        // After two days the installation is too old for the CV30 event, so only the count and its
        // mark remain.
        Clock.MoveWall(TimeSpan.FromDays(2));
        ActionEventManager.AddValue("AEO_INADS", 6);
        Assert.Equal(["AEO_INADS", "AEO_INADS_6"], events);
    }

    /// <summary>The count goes from 0 to 35, and then to 50.</summary>
    [Theory]
    [InlineData(ThresholdRule.Interpolated, "water_10 water_30 water_50")]
    [InlineData(ThresholdRule.Fit, "water_30 water_50")]
    [InlineData(ThresholdRule.Exact, "water_50")]
    public void Thresholds_that_are_passed_at_once_are_reported_as_the_count_wants_it(ThresholdRule rule, string reported)
    {
        var count = new ActionEvent("water", 10, 30, 50) { Rule = rule, ReportsChanges = false };
        // 35 passes 10 and 30 at once. Interpolated reports both, Fit only the higher one, and
        // Exact neither, as 35 is no threshold. The step to 50 hits the last threshold, so all
        // three rules report it and end at index 2.
        count.SetValue(35);
        count.SetValue(50);
        Assert.Equal(reported.Split(' '), events);
        Assert.Equal((2, 50, "water_50"), (count.SentIndex, count.SendValue, count.CurrentEventName));
    }

    [Theory]
    [InlineData(ActionEventType.INST, 0.9)]
    [InlineData(ActionEventType.D7, 6)]
    [InlineData(ActionEventType.D10, 9)]
    public void A_count_may_matter_only_in_an_installations_first_days(ActionEventType type, double days)
    {
        PlatformContext.Initialize();
        Clock.MoveWall(TimeSpan.FromDays(days));
        Count("in_time").SetValue(1);
        // One more day takes each case over its limit: 1.9, 7 and 10 days. The second count is a
        // new one, so only the age can keep it silent.
        Clock.MoveWall(TimeSpan.FromDays(1));
        Count("late").SetValue(1);
        Assert.Equal(["in_time_1"], events);

        ActionEvent Count(string key) => new(key, 1) { Type = type, ReportsChanges = false };
    }

    [Fact]
    public void A_daily_count_begins_anew_with_each_day()
    {
        var count = new ActionEvent("water", 2) { Type = ActionEventType.DAILY, Rule = ThresholdRule.Exact, ReportsChanges = false };
        List<string> heard = [];
        count.OnResetValue += (key, value) => heard.Add($"{key} {value}");
        ActionEventManager.SetActionEvent(count);
        ActionEventManager.Initialize();
        // Without the reset, the count would go 2, 4, 6, and Exact would report it only on the
        // first day. The third reset follows the last AddValue, so it has to come from the passing
        // time and not from the next change.
        for (int day = 0; day < 3; day++)
        {
            ActionEventManager.AddValue("water", 2);
            stage.Seconds(11);
            Clock.MoveWall(TimeSpan.FromDays(1));
            stage.Seconds(11);
        }
        Assert.Equal(["water_2", "water_2", "water_2"], events);
        Assert.Equal(["water 0", "water 0", "water 0"], heard);
    }

    /// <summary>4.99 dollars are 499 cents, though a float isn't exactly 4.99.</summary>
    [Fact]
    public void Money_is_counted_in_whole_cents()
    {
        ActionEventManager.AddPrice("AEO_PURCHASE", 4.99f);
        Assert.Equal(499, ActionEventManager.GetActionEvent("AEO_PURCHASE")!.Value);
    }

    [Fact]
    public void A_game_closed_while_minimised_was_not_played_meanwhile()
    {
        PlayTime.Start();
        stage.Seconds(5);
        App.Pause(true);
        stage.Seconds(20);
        // The game quits without having been resumed, and the 20 seconds in the background mustn't
        // be added at that moment.
        App.Quit();
        Assert.Equal(5, PlayTime.total.Value, 0.1);
    }

    /// <summary>
    /// Steps get longer: the first 12 minutes have 12, the 18 minutes up to 30 have 9, the next 30
    /// have 7, and the rest of the day has 34.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 10)]
    [InlineData(12, 12)]
    [InlineData(30, 21)]
    [InlineData(60, 28)]
    [InlineData(1440, 62)]
    public void The_first_days_steps_grow(int minutes, int step) => Assert.Equal(step, PlayTime.StepOf(minutes));
}
