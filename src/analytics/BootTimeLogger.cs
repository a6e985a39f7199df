namespace Zephra;

/// <summary>Logs how long the player has waited for the game's first page.</summary>
public static class BootTimeLogger
{
    static readonly Kept<float> seconds = new("boottime") { StaysHere = true };

    /// <summary>
    /// Called at every start. Logs nothing if the player hasn't agreed to the terms yet, as the time would include reading them.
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
