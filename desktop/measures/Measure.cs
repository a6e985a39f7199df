using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Runs the whole game for a measurement, prints the results, and quits. The data is kept apart from the user's own, and the questions of
/// the first start are answered already.
/// </summary>
abstract class Measure(bool isNewPlayer = true) : WholeGame
{
    /// <summary>
    /// The time after which a game that hangs is ended, so that the benchmark doesn't wait for ever. A busy computer needs some minutes.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(10);

    public override string? Prepare()
    {
        Preferences.Open(Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-times"));
        if (isNewPlayer)
        {
            Preferences.DeleteAll();
            Credentials.DeleteAll(); // otherwise the account would bring back the progress of the last measurement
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
        using var end = new System.Threading.Timer(static _ => Environment.Exit(1), null, patience, Timeout.InfiniteTimeSpan);
        await Guard.Try(Report);
        App.Quit();
    }

    protected abstract Task Report();

    /// <summary>Does nothing: reminders of this game would reach the user.</summary>
    public override void End() { }
}
