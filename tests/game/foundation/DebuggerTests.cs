/*
 * Checks what Debugger passes on to its listener and to the crash reporter. The constructor
 * permits sending and subscribes Listen, which collects the entries in sent for the assertions.
 * Entries from the main thread begin with M and the frame, those from others with T and the
 * thread's number. Debugger's settings are static, so whatever a test changes must be set back, by
 * Dispose or by the test itself.
 */
namespace Zephra.Game.Tests;

public sealed class DebuggerTests : IDisposable
{
    /// <summary>
    /// True stands for a player who hasn't consented. Without any policy nothing is sent either.
    /// </summary>
    sealed class Policy(bool isBlocked) : IDebuggerInitializer
    {
        public bool IsDebuggerBlocked() => isBlocked;
    }

    readonly List<(LogLevel Level, string Text)> sent = [];

    public DebuggerTests()
    {
        // The frames in the expected entries are counted from here: M|0 until a test runs a frame.
        World.Reset();
        Debugger.DebuggerInitializer = new Policy(false);
        Debugger.OnSendAllowedLog += Listen;
    }

    public void Dispose()
    {
        Debugger.OnSendAllowedLog -= Listen;
        Debugger.DebuggerInitializer = null;
        Debugger.CurrentLogLevel = LogLevel.Info;
    }

    void Listen(LogLevel level, string text) => sent.Add((level, text));

    [Fact]
    public void Entries_say_where_they_come_from_and_reach_the_listener_at_any_level()
    {
        Loop.Frame(0.02);
        Debugger.Verbose("quiet");
        Debugger.Warning("loud");
        var thread = new Thread(() => Debugger.Info("elsewhere"));
        thread.Start();
        // The entry must have arrived before the list is compared.
        thread.Join();
        string elsewhere = $"T{thread.ManagedThreadId}|elsewhere";
        Assert.Equal([(LogLevel.Verbose, "M|1|quiet"), (LogLevel.Warning, "M|1|loud"), (LogLevel.Info, elsewhere)], sent);
    }

    [Fact]
    public void Only_a_failed_assertion_is_logged_with_its_stack_trace()
    {
        Debugger.Assert(true, "fine");
        Debugger.Assert(false, "pool is empty");
        // One failed assertion makes two entries, and the second has to name this method, which
        // shows that it carries the stack trace.
        Assert.Equal([LogLevel.Error, LogLevel.Assert], sent.Select(entry => entry.Level));
        Assert.All(sent, entry => Assert.StartsWith("[ASSERT]_pool_is_empty\n", entry.Text));
        Assert.Contains(nameof(Only_a_failed_assertion_is_logged_with_its_stack_trace), sent[1].Text);
    }

    sealed class Nowhere : IDebuggerWriter
    {
        public void Log(LogLevel level, string message, Exception? error) { }
        public void SetStackTraceLogType(LogLevel level, StackTraceLogType type) { }
    }

    [Fact]
    public void A_failed_assertion_is_sent_whoever_writes_the_log()
    {
        Debugger.DebuggerWriter = new Nowhere();
        Debugger.Assert(false, "fault");
        // Set back here because Dispose leaves the writer alone.
        Debugger.DebuggerWriter = new EngineDebuggerWriter();
        Debugger.CurrentLogLevel = LogLevel.Silent;
        Debugger.Assert(false, "fault");
        // Neither a writer that drops everything nor the silent level holds the assertion back,
        // but the Error entry that otherwise precedes it is missing.
        Assert.Equal([LogLevel.Assert, LogLevel.Assert], sent.Select(entry => entry.Level));
    }

    [Fact]
    public void An_exception_in_the_engine_counts_as_an_assertion()
    {
        // Goes to the engine's log and not to Debugger, and still has to reach the listener.
        Log.Error("A hook failed", new InvalidOperationException("because"));
        Assert.Equal(LogLevel.Assert, Assert.Single(sent).Level);
        Assert.Contains("because", sent[0].Text);
    }

    [Fact]
    public async Task An_exception_in_a_guarded_action_counts_as_an_assertion()
    {
        // Guard.Try turns the exception into false. The entry is named after the source text of
        // the action unless a name is given, as in the next call.
        Assert.False(Guard.Try(() => int.Parse("seven")));
        Assert.False(await Guard.Try(async () => throw new TimeoutException(), "The way home"));
        Assert.All(sent, entry => Assert.Equal(LogLevel.Assert, entry.Level));
        Assert.Contains("int.Parse(\"seven\") failed\nSystem.FormatException", sent[0].Text);
        Assert.StartsWith("The way home failed\nSystem.TimeoutException", sent[1].Text);
    }

    [Fact]
    public void Nothing_is_sent_without_consent()
    {
        Debugger.DebuggerInitializer = new Policy(true);
        Debugger.Error("secret");
        Debugger.DebuggerInitializer = null;
        Debugger.Error("secret");
        Assert.Empty(sent);
    }

    [Fact]
    public void An_entrys_stack_trace_is_written_on_demand()
    {
        Debugger.SetStackTraceLogType(LogLevel.Warning, StackTraceLogType.ScriptOnly);
        Debugger.Warning("strange");
        Debugger.Info("as ever");
        // The setting is static, so it goes back before an assertion can end the test.
        Debugger.SetStackTraceLogType(LogLevel.Warning, StackTraceLogType.None);
        // The trace begins with the caller, without Debugger's own frames.
        Assert.StartsWith($"M|0|strange\n   at {typeof(DebuggerTests)}.{nameof(An_entrys_stack_trace_is_written_on_demand)}", sent[0].Text);
        Assert.DoesNotContain("System.", sent[0].Text);
        Assert.Equal("M|0|as ever", sent[1].Text);
    }

    /// <summary>
    /// Notes the order of the calls; for the user and the custom keys it keeps no values.
    /// </summary>
    sealed class Reporter : ICrashReporter
    {
        public readonly List<string> Heard = [];
        public void SetUserId(string id) => Heard.Add("user");
        public void SetCustomKey(string key, string value) => Heard.Add(key);
        public void Log(string line) => Heard.Add(line);
        public void Report(string error) => Heard.Add("report");
        public void ReportEnd(string error) => Heard.Add("end");
    }

    [Fact]
    public void The_crash_reporter_learns_who_reports_only_with_consent()
    {
        var reporter = new Reporter();
        CrashlyticsInitializer.Reporter = reporter;
        // Comes before consent, so the user and the keys have to wait until the first entry that
        // may be sent.
        CrashlyticsInitializer.InitCrashlytics();
        Debugger.DebuggerInitializer = new Policy(true);
        Debugger.Info("secret");
        Assert.Empty(reporter.Heard);
        Debugger.DebuggerInitializer = new Policy(false);
        Debugger.Info("line");
        Debugger.Assert(false, "fault");
        Assert.Equal(["user", "it", "iv", "M|0|line"], reporter.Heard.Take(4));
        Assert.Equal("report", reporter.Heard[^1]);
    }

    [Fact]
    public void A_listener_that_logs_or_fails_is_not_called_again_for_it()
    {
        // Listen was subscribed earlier and hears "once" first. Fail then logs from within the
        // call, which would recurse without end if listeners were called for that entry too, and
        // its exception must not reach whoever logged.
        Debugger.OnSendAllowedLog += Fail;
        Debugger.Info("once");
        Debugger.OnSendAllowedLog -= Fail;
        Assert.Single(sent);

        void Fail(LogLevel level, string text)
        {
            Debugger.Error("I log, too");
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void Only_allowed_categories_are_written()
    {
        // An unlisted category is dropped even for an error, and a listed one still has to pass
        // the level, unlike a plain Verbose entry, which reaches the listener.
        Debugger.LogWithCategory("race", LogLevel.Error, "unasked");
        Debugger.allowedCategories.Add("race");
        Debugger.LogWithCategory("race", LogLevel.Verbose, "too quiet");
        Debugger.LogWithCategory("race", LogLevel.Silent, "asked");
        Debugger.allowedCategories.Clear();
        Assert.Equal([(LogLevel.Silent, "M|0|asked")], sent);
    }
}
