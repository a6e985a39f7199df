namespace Zephra.Game.Tests;

public sealed class CrashFilesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zephra-crashes-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void AReportTellsWhatLedToItAndComesOnce()
    {
        var files = new CrashFiles(folder);
        files.SetUserId("me");
        for (int i = 0; i < 300; i++) files.Log($"line {i}");
        for (int i = 0; i < 100; i++) files.Report("the pool is empty");
        string[] report = File.ReadAllLines(Assert.Single(Directory.GetFiles(folder)));
        Assert.Equal("the pool is empty", report[0]);
        Assert.Contains("user: me", report);
        Assert.Contains("line 299", report);
        Assert.DoesNotContain("line 99", report);
    }

    [Fact]
    public void ReportsNeverPileUp()
    {
        for (int run = 0; run < 3; run++)
        {
            var files = new CrashFiles(folder);
            for (int i = 0; i < 30; i++) files.Report($"run {run}, error {i}");
        }
        Assert.Equal(20, Directory.GetFiles(folder).Length);
    }
}
