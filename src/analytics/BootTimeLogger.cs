namespace Zephra;

/// How long the player waited for the game.
public static class BootTimeLogger
{
    public static void SendBootTime()
    {
        AnalyticsHelper.LogEvent("BootTime", (float)Clock.SinceStart, (float)Clock.Game);
        PrefsHelper.SetFloat("boottime", (float)Clock.SinceStart);
    }
}
