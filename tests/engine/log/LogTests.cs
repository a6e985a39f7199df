/*
 * Checks, through a LogRecorder, that listeners get a warning while a debug entry is held back.
 */
namespace Zephra.Engine.Tests;

public sealed class LogTests
{
    [Fact]
    public void Listeners_get_only_entries_of_the_level()
    {
        using var log = new LogRecorder();
        Log.Debug("quiet");
        Log.Warning("loud");
        Assert.Contains((LogLevel.Warning, "loud"), log.Entries);
        Assert.DoesNotContain((LogLevel.Debug, "quiet"), log.Entries);
    }
}
