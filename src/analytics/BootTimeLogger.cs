using QarthModule.SceneBase;

namespace Zephra;

/// How long the player waited for the game's first page.
public static class BootTimeLogger
{
    /// Called with every start. A player who has still to agree to the terms takes his own time, which says nothing about the game's.
    public static void RegisterEvent()
    {
        GameSceneEvent.OnDidEnter -= OnDidEnter;
        if (Platform.IsTOSAgreed) GameSceneEvent.OnDidEnter += OnDidEnter;
    }

    static void OnDidEnter()
    {
        GameSceneEvent.OnDidEnter -= OnDidEnter;
        AnalyticsHelper.LogEvent("BootTime", (float)Clock.SinceStart, (float)Clock.Game);
        PrefsHelper.SetFloat("boottime", (float)Clock.SinceStart);
    }
}
