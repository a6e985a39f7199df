/*
 * Tests AnalyticsHelper, which cleans events and hands them to the senders they are meant for,
 * along with a few tools around it. Two recording senders of different types are added before each
 * test and removed after it, as the helper is static. What a sender received is compared as text,
 * with the event's name followed by its parameters. Events from other threads wait for a frame of
 * the stage.
 */
namespace Zephra.Game.Tests;

public sealed class AnalyticsTests : IDisposable
{
    sealed class TestSender(ANALYTICS_TYPE type) : IAnalyticsSender
    {
        public readonly List<string> Events = [];
        public ANALYTICS_TYPE AnalyticsType => type;

        public void SendLog(string eventName, EventParameters parameters)
        {
            // This stands for a service that fails. The helper has to catch it and still return
            // true.
            if (eventName == "broken") throw new IOException();
            Assert.True(Loop.IsMainThread);
            Events.Add($"{eventName} {string.Join(' ', parameters.Select(pair => $"{pair.Key}={pair.Value}"))}");
            parameters.Clear(); // each sender has a copy of its own, which it may change
        }
    }

    readonly TestSender house = new(ANALYTICS_TYPE.SKELD), phone = new(ANALYTICS_TYPE.APPSFLYER);
    readonly Stage stage = BeginAnew();
    /// <summary>
    /// One test changes the locale for the whole process, so Dispose puts this one back.
    /// </summary>
    readonly string locale = App.Locale;

    public AnalyticsTests()
    {
        Assert.True(AnalyticsHelper.AddSender(house));
        Assert.True(AnalyticsHelper.AddSender(phone));
        // SKELD is taken by house, so a second sender of that type is refused.
        Assert.False(AnalyticsHelper.AddSender(new TestSender(ANALYTICS_TYPE.SKELD)));
        AnalyticsHelper.BindEvents();
    }

    public void Dispose()
    {
        AnalyticsHelper.RemoveSender(house);
        AnalyticsHelper.RemoveSender(phone);
        App.Locale = locale;
    }

    [Fact]
    public void Every_sender_hears_what_is_meant_for_it_in_its_own_words()
    {
        // Bare values are named v1, v2 and so on, and null becomes an empty text. Without a type,
        // the event goes to house and not to phone.
        Assert.True(AnalyticsHelper.LogEvent("Video", "Result1", 2.5f, null));
        Assert.True(AnalyticsHelper.LogEvent("Level Clear-1", ANALYTICS_TYPE.ALL, new Dictionary<string, object?> { ["my key"] = null }));
        Assert.True(AnalyticsHelper.LogEvent("both", ANALYTICS_TYPE.SKELD, new EventParameters { ["level"] = 3 }.SetValues("a")));
        // Both keys become "a_b" once the space is replaced, so one value would be lost. The event
        // is refused instead.
        Assert.False(AnalyticsHelper.LogEvent("twice", ANALYTICS_TYPE.SKELD, new Dictionary<string, object?> { ["a b"] = 1, ["a_b"] = 2 }));
        Assert.Equal(["Video v1=Result1 v2=2.5 v3=", "Level_Clear_1 my_key=", "both level=3 v1=a"], house.Events);
        Assert.Equal(["Level_Clear_1 my_key="], phone.Events);
    }

    [Fact]
    public void A_failing_sender_and_other_threads_cost_nobody_an_event()
    {
        Assert.True(AnalyticsHelper.LogEvent("broken"));
        var other = new Thread(() => AnalyticsHelper.LogEvent("far"));
        other.Start();
        other.Join();
        // Join has made sure that the event was logged, so the list is empty only because senders
        // are called on the main thread, in the next frame.
        Assert.Empty(house.Events);
        stage.Frames();
        Assert.Equal(["far "], house.Events);
    }

    /// <summary>
    /// 152 is 64 + 64 + 24. A length that divides evenly, such as 128, ends with an empty part.
    /// </summary>
    [Theory]
    [InlineData(152, "64 64 24")]
    [InlineData(128, "64 64 0")]
    public void Long_texts_go_in_parts(int length, string parts) =>
        Assert.Equal(parts, string.Join(' ', AnalyticsHelper.SplitStrByPartLen(new('x', length), 64).Select(part => part.Length)));

    [Fact]
    public void Nothing_is_reported_before_the_player_agrees_where_that_is_the_law()
    {
        App.Locale = "de-DE";
        Assert.False(AnalyticsHelper.LogEvent("early"));
        // Agreeing is itself reported. "early" doesn't follow, as events from before are dropped
        // and not kept for later.
        Platform.IsTOSAgreed = true;
        Assert.True(AnalyticsHelper.LogEvent("later"));
        Assert.Equal(["TOS_Agreed v1=1", "later "], house.Events);
    }

    /// <summary>
    /// "a" stays, "b" changes from 2 to 3, and "c" is added with its space and &amp; escaped.
    /// </summary>
    [Theory]
    [InlineData("http://a.b/c?a=1&b=2", "http://a.b/c?a=1&b=3&c=4%205%26")]
    [InlineData("http://a.b/c?a=1&b", "http://a.b/c?b=3&c=4%205%26")] // a damaged query is dropped
    [InlineData("http://a.b/c", "http://a.b/c?b=3&c=4%205%26")]
    public void An_address_takes_more_into_its_query(string address, string more) =>
        Assert.Equal(more, AnalyticsUtils.AddDict2Uri(address, new Dictionary<string, string> { ["b"] = "3", ["c"] = "4 5&" }));

    [Fact]
    public void Without_a_service_the_log_tells_what_is_known_of_the_player()
    {
        var (log, line) = (new AnalyticsMockSender(), "");
        // A user property is added to the data of each later event, after the event's own values.
        log.SetUserProperty("league", "gold");
        Debugger.EnableLocalLog = true;
        Log.Written += Hear;
        log.SendLog("Video", new() { ["v1"] = "Result1" });
        Log.Written -= Hear;
        Debugger.EnableLocalLog = false;
        Assert.EndsWith("""eventName:Video, data:{"v1":"Result1","league":"gold"}""", line);
        Assert.Equal("gold", log.GetUserProperty("league"));

        void Hear(LogLevel level, string text, Exception? error) => line = text;
    }

    [Fact]
    public void A_sender_goes_once()
    {
        int count = AnalyticsHelper.SenderCount;
        Assert.True(AnalyticsHelper.RemoveSender(phone));
        // Removing it again reports false and leaves the count alone, which Dispose relies on when
        // it removes phone once more.
        Assert.False(AnalyticsHelper.RemoveSender(phone));
        Assert.Equal(count - 1, AnalyticsHelper.SenderCount);
    }
}
