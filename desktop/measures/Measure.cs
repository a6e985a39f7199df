using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Runs the whole game for a measurement, prints the results and quits. The game has data of its own, in which the questions of the first
/// start are answered already. With startsAfresh, the data of the last measurement is deleted first.
/// </summary>
abstract class Measure(bool startsAfresh = true) : WholeGame
{
    /// <summary>
    /// The time after which a game that hangs is ended, so that the benchmark doesn't wait for ever. A busy computer needs some minutes.
    /// </summary>
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(10);

    public override string? Prepare()
    {
        Preferences.Open(Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-times"));
        if (startsAfresh)
        {
            Preferences.DeleteAll();
            Credentials.DeleteAll(); // else the account would bring back the last measure's save
        }
        if (!Platform.IsTOSAgreed) SampleSession.BeKnown();
        return null;
    }

    public override void Begin(Window window)
    {
        base.Begin(window);
        ReportAndQuit().Forget();
    }

    async Task ReportAndQuit()
    {
        using var end = new System.Threading.Timer(_ => Environment.Exit(1), null, timeout, Timeout.InfiniteTimeSpan);
        await Guard.Try(Report);
        App.Quit();
    }

    protected abstract Task Report();

    /// <summary>Schedules no reminders, as a measurement has no player.</summary>
    public override void End() { }
}
