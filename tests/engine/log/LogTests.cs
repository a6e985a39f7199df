namespace Zephra.Engine.Tests;

public class LogTests
{
    [Fact]
    public void ListenersGetOnlyLinesOfTheLevel()
    {
        var lines = new List<string>();
        void Listen(LogLevel level, string text, Exception? error) => lines.Add($"{level} {text}");
        Log.Written += Listen;
        Log.Debug("quiet");
        Log.Warning("loud");
        Log.Written -= Listen;
        Assert.Contains("Warning loud", lines);
        Assert.DoesNotContain("Debug quiet", lines);
    }
}
