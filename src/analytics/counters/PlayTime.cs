namespace Zephra;

/// <summary>
/// Counts how long the game was played, in steps of ten minutes. On the first day, a second counter has steps that begin with one minute
/// and become longer.
/// </summary>
public static class PlayTime
{
    public const int MaxStep = 63;

    /// <summary>On the first day, steps up to this one take a minute each. Each later step is a tenth longer than the one before.</summary>
    const int EvenSteps = 11;

    const double Growth = 1.1;
    const int Offset = 14;

    /// <summary>The time played until the last pause, in seconds.</summary>
    internal static readonly Kept<float> total = new("AEO_PTIME_Accumultated") { StaysHere = true };

    static double since;

    /// <summary>Called at every start.</summary>
    public static void Start()
    {
        since = Clock.SinceStart;
        App.Paused += OnApplicationPause;
        Run().Forget();
    }

    static async Task Run()
    {
        while (true)
        {
            int minutes = (int)((total.Value + Clock.SinceStart - since) / 60);
            ActionEventManager.SetValue("AEO_PTIME", minutes / 10 * 10);
            ActionEventManager.SetValue("AEO_SKAN", Math.Min(StepOf(minutes), MaxStep));
            await After.Seconds(1);
        }
    }

    internal static int StepOf(int minutes) => minutes < EvenSteps ? minutes : (int)(Math.Log(minutes, Growth) - Offset);

    /// <summary>
    /// Adds the time played since the last pause to the total, when the game is paused. Closing the window pauses it, too.
    /// </summary>
    static void OnApplicationPause(bool pause)
    {
        if (pause) total.Value += (float)(Clock.SinceStart - since);
        since = Clock.SinceStart;
    }
}
