namespace Zephra;

/// Whether the game's services can be reached, whatever the operating system says of the network.
public static class GlobalNetworkChecker
{
    /// So many tries in a row that nobody answers mean that nobody is there.
    const int MaxTryCount = 5;

    /// In seconds: for an answer, until the next try without one, and with one.
    const float Patience = 15, TryInterval = 2, ReachableInterval = 600;

    static Action<bool>? listeners;

    /// Null while it isn't known.
    static readonly PerWorld<bool?> reachable = new();

    /// Told when it changes, and at once to whoever joins later.
    public static event Action<bool> OnNetworkStateChanged
    {
        add
        {
            listeners += value;
            if (reachable.Value is { } known) value(known);
        }
        remove => listeners -= value;
    }

    /// Until the contrary is known.
    public static bool IsReachable => reachable.Value ?? true;

    /// Looks for them as long as the game runs. Where there are none, none are missed.
    public static async Task Watch()
    {
        int failures = 0;
        while (await Server.Address(ConfigManager.Get("network", "url", "")) is { } address)
        {
            var (error, _) = await WebRequestHelper.Head(address, Patience);
            failures = error.isNetworkError ? failures + 1 : 0;
            if (failures is 0 or >= MaxTryCount) NetworkStateChanged(failures == 0);
            await After.RealSeconds(failures == 0 ? ReachableInterval : TryInterval);
        }
    }

    internal static void NetworkStateChanged(bool isReachable)
    {
        if (isReachable == reachable.Value) return;
        reachable.Value = isReachable;
        listeners.Call(isReachable);
    }
}
