namespace Zephra;

/// <summary>Asks the player about an ad that takes too long: they can see whether it hangs.</summary>
public static class AdsChecker
{
    static readonly PerRun<(int Round, long Limit)> watch = new();

    /// <summary>
    /// Stops watching the current ad. Called before and after each ad, so that the player is never asked about one that is over.
    /// </summary>
    public static void Ready() => watch.Value.Round++;

    /// <summary>Sets the number of milliseconds after which the player is asked.</summary>
    public static void SetDurationLimit(long duration) => watch.Value.Limit = duration;

    /// <summary>Begins to watch an ad. The callback gets the player's answer: whether the ad hangs.</summary>
    public static void SetAlertCallback(Action<bool> callback) => Watch(watch.Value.Round, callback).Forget();

    static async Task Watch(int round, Action<bool> callback)
    {
        await After.RealSeconds(watch.Value.Limit / 1000.0);
        if (round == watch.Value.Round)
            callback(NativeInterface.SystemAlert(PlatformContext.appDisplayName, "Does the advertisement hang?", "Ok", "Cancel"));
    }
}
