namespace Zephra;

/// <summary>Asks the player about an advertisement that takes too long: he knows best whether it hangs.</summary>
public static class AdsChecker
{
    static readonly PerWorld<(int Round, long Limit)> watch = new();

    /// <summary>Called before an advertisement and after it, so that the player isn't asked about the last one any more.</summary>
    public static void Ready() => watch.Value.Round++;

    /// <summary>In milliseconds.</summary>
    public static void SetDurationLimit(long duration) => watch.Value.Limit = duration;

    /// <summary>Starts the time that an advertisement may take. The callback is told whether the player says that it hangs.</summary>
    public static void SetAlertCallback(Action<bool> callback) => Watch(watch.Value.Round, callback).Forget();

    static async Task Watch(int round, Action<bool> callback)
    {
        await After.RealSeconds(watch.Value.Limit / 1000.0);
        if (round == watch.Value.Round)
            callback(NativeInterface.SystemAlert(PlatformContext.appDisplayName, "Does the advertisement hang?", "Ok", "Cancel"));
    }
}
