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
        // A link starts the game with the usual folder, so a game with another folder doesn't register for links.
        if (Folders.IsUsual) Task.Run(static () => Guard.Try(OwnLinks.Register)).Forget();
        if (isDeveloper) Profile.OwnUserLv = Profile.DeveloperBit;
    }

    public override void End()
    {
        Guard.Try(Startup.End);
        AnalyticsHelper.CloseSenders();
        Guard.Try(Reminders.HandOver);
    }
}
