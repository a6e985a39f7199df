namespace Zephra;

/// <summary>How long the player waited for the game's first page.</summary>
public static class BootTimeLogger
{
    static readonly Kept<float> seconds = new("boottime") { StaysHere = true };

    /// <summary>
    /// Called with every start. A player who has still to agree to the terms takes his own time, which says nothing about the game's.
    /// </summary>
    public static void RegisterEvent()
    {
        if (Platform.IsTOSAgreed) GameSceneEvent.OnDidEnter += OnDidEnter;
    }

    static void OnDidEnter()
    {
        GameSceneEvent.OnDidEnter -= OnDidEnter;
        AnalyticsHelper.LogEvent("BootTime", (float)Clock.SinceStart, (float)Clock.Game);
        seconds.Value = (float)Clock.SinceStart;
    }
}
