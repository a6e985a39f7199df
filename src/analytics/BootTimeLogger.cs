namespace Zephra;

/// <summary>Logs how long the player has waited for the game's first page.</summary>
public static class BootTimeLogger
{
    static readonly Kept<float> seconds = new("boottime") { StaysHere = true };

    /// <summary>
    /// Called at every start. Nothing is logged while the player has yet to agree to the terms: the time that he takes says nothing about
    /// the game's.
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
