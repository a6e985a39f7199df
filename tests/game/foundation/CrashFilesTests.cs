/*
 * Checks the files that crash reports leave, in a temporary folder of each test's own that Dispose
 * removes. The error is a file's first line and the names sort by age, which is how the tests tell
 * reports apart. One test sends its errors through Debugger and CrashlyticsInitializer, the others
 * call CrashFiles directly.
 */
namespace Zephra.Game.Tests;

public sealed class CrashFilesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zephra-crashes-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_report_tells_what_led_to_it_and_comes_once()
    {
        var files = new CrashFiles(folder);
        files.SetUserId("me");
        for (int i = 0; i < 300; i++) files.Log($"line {i}");
        // A hundred equal reports have to end in a single file.
        for (int i = 0; i < 100; i++) files.Report("the pool is empty");
        string[] report = File.ReadAllLines(Assert.Single(Directory.GetFiles(folder)));
        Assert.Equal("the pool is empty", report[0]);
        Assert.Contains("user: me", report);
        Assert.Contains("line 299", report);
        Assert.DoesNotContain("line 99", report);
    }

    sealed class Policy : IDebuggerInitializer
    {
        public bool IsDebuggerBlocked() => false;
    }

    [Fact]
    public void What_fails_in_every_frame_hides_nothing_else()
    {
        var stage = new Stage();
        CrashlyticsInitializer.Reporter = new CrashFiles(folder);
        CrashlyticsInitializer.InitCrashlytics();
        Debugger.DebuggerInitializer = new Policy();
        // The entries differ in their frame, from M|0 to M|29, yet only the first gets a file, so
        // the frame must not make an error count as new.
        for (int i = 0; i < 30; i++)
        {
            Debugger.Error("The wind failed", new TimeoutException());
            stage.Frames();
        }
        Debugger.Error("The sea failed", new TimeoutException());
        Debugger.DebuggerInitializer = null;
        Assert.Equal(["M|0|The wind failed", "M|30|The sea failed"],
            Directory.GetFiles(folder).Order().Select(file => File.ReadLines(file).First()));
    }

    [Fact]
    public void Reports_never_pile_up_and_the_last_one_is_never_missing()
    {
        // Each run finds the files of the one before: the folder stays at 20, and the closing
        // report still sorts last.
        for (int run = 0; run < 3; run++)
        {
            var files = new CrashFiles(folder);
            for (int i = 0; i < 30; i++) files.Report($"run {run}, error {i}");
            files.ReportEnd($"run {run} is over");
            string[] reports = Directory.GetFiles(folder);
            Assert.Equal((20, $"run {run} is over"), (reports.Length, File.ReadLines(reports.Order().Last()).First()));
        }
    }
}
