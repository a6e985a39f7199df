/*
 * Starts the game in two steps, with the window, local server and analytics senders set up between
 * them, and closes those senders at the end.
 */
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>The game as players know it.</summary>
class WholeGame(bool isDeveloper = false) : Role
{
    public override void Begin(Window window)
    {
        Startup.Begin();
        window.Show();
        Server.Home = LocalServices.Start();
        AnalyticsHelper.AddSender(new AnalyticsFirebaseSender());
        AnalyticsHelper.AddSender(new AnalyticsAppsflyerSender());
        AnalyticsHelper.AddSender(new AnalyticsSkeldSender());
        Guard.Try(Reminders.TakeBack);
        Startup.GoOn();
        if (isDeveloper) Profile.OwnUserLv = Profile.DeveloperBit;
    }

    /// <summary>
    /// Measure overrides this with an empty body, so a measurement skips these steps.
    /// </summary>
    public override void End()
    {
        Guard.Try(Startup.End);
        AnalyticsHelper.CloseSenders();
        Guard.Try(Reminders.HandOver);
    }
}
