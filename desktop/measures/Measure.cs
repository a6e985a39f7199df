using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// The game of somebody who has been here before, with data apart from those of the person who measures. It tells its figures and ends.
/// </summary>
abstract class Measure(bool isNewPlayer = true) : WholeGame
{
    /// <summary>
    /// A busy machine needs some minutes. A game that hangs is ended after this time, so that the benchmark doesn't wait for ever.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(10);

    public override string? Prepare()
    {
        Preferences.Open(Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-times"));
        if (isNewPlayer)
        {
            Preferences.DeleteAll();
            Credentials.DeleteAll(); // his account has the game of the last measure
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

    /// <summary>Nobody is to be reminded of it.</summary>
    public override void End() { }
}
