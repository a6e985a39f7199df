namespace Zephra;

/// Asks the player about an advertisement that takes too long: he knows best whether it hangs.
public static class AdsChecker
{
    static readonly PerWorld<(int Round, long Limit)> watch = new();

    /// Called before an advertisement and after it, so that the player isn't asked about the last one any more.
    public static void Ready() => watch.Value.Round++;

    /// In milliseconds.
    public static void SetDurationLimit(long duration) => watch.Value.Limit = duration;

    /// Starts the time that an advertisement may take. The callback is told whether the player says that it hangs.
    public static void SetAlertCallback(Action<bool> callback) => Watch(watch.Value.Round, callback).Forget();

    static async Task Watch(int round, Action<bool> callback)
    {
        await After.RealSeconds(watch.Value.Limit / 1000.0);
        if (round == watch.Value.Round) callback(NativeInterface.SystemAlert("Zephra", "Does the advertisement hang?", "Ok", "Cancel"));
    }
}
