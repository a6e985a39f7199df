namespace Zephra;

/// Whether the game's services can be reached. What needs them asks here first.
public static class GlobalNetworkChecker
{
    static readonly PerWorld<CheckRoutine?> routine = new();

    /// Null while it isn't known.
    static readonly PerWorld<bool?> reachable = new();

    static Action<bool>? listeners;

    /// Told when it changes, and at once to listeners that join later.
    public static event Action<bool> OnNetworkStateChanged
    {
        add
        {
            listeners += value;
            if (reachable.Value is { } known) value(known);
        }
        remove => listeners -= value;
    }

    /// True until the contrary is known.
    public static bool IsReachable => reachable.Value ?? true;

    /// From now on that service counts.
    public static void SetCheckerWithHttpHead(string targetUrl, byte maxTryCount, float tryInterval, float reachableInterval) =>
        Set(new HeadCheckRoutine(targetUrl, maxTryCount, tryInterval, reachableInterval, NetworkStateChanged));

    /// From now on the computer's own word counts.
    public static void SetCheckerWithEngineDefault(byte maxTryCount, float tryInterval, float reachableInterval) =>
        Set(new EngineDefaultCheckRoutine(maxTryCount, tryInterval, reachableInterval, NetworkStateChanged));

    static void Set(CheckRoutine next)
    {
        routine.Value?.Dispose();
        routine.Value = next;
    }

    /// Called when a request has got no answer.
    internal static void Doubt() => routine.Value?.Doubt();

    internal static void NetworkStateChanged(bool isReachable)
    {
        if (isReachable == reachable.Value) return;
        reachable.Value = isReachable;
        listeners.Call(isReachable);
    }
}
