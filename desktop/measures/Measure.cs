using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Runs the game with data of its own, past the first run's questions, prints figures and ends. With startsAfresh, the data of the last
/// measure are deleted first.
/// </summary>
abstract class Measure(bool startsAfresh = true) : WholeGame
{
    /// <summary>
    /// A busy machine needs some minutes. A game that hangs is ended after this time, so that the benchmark doesn't wait for ever.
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
        using var end = new System.Threading.Timer(static _ => Environment.Exit(1), null, timeout, Timeout.InfiniteTimeSpan);
        await Guard.Try(Report);
        App.Quit();
    }

    protected abstract Task Report();

    /// <summary>Leaves no reminders: nobody plays this game.</summary>
    public override void End() { }
}
