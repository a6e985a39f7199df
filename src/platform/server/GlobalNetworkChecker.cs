namespace Zephra;

/// <summary>Knows whether the game's services can be reached. Features that need them ask here first.</summary>
public static class GlobalNetworkChecker
{
    static readonly PerRun<CheckRoutine?> routine = new();

    /// <summary>Whether the services can be reached. Null until the first check is over.</summary>
    static readonly PerRun<bool?> reachable = new();

    static readonly PerRun<Action<bool>?> listeners = new();

    /// <summary>
    /// Raised when reachability changes, and with the first result of each new checker. A listener that subscribes later is called at once
    /// with the last result.
    /// </summary>
    public static event Action<bool> OnNetworkStateChanged
    {
        add
        {
            listeners.Value += value;
            if (reachable.Value is { } known) value(known);
        }
        remove => listeners.Value -= value;
    }

    /// <summary>Whether the services can be reached. True until the first check is over.</summary>
    public static bool IsReachable => reachable.Value ?? true;

    /// <summary>Replaces the checker by one that checks whether a service answers.</summary>
    public static void SetCheckerWithHttpHead(string targetUrl, byte maxTryCount, float tryInterval, float reachableInterval) =>
        Set(new HeadCheckRoutine(targetUrl, maxTryCount, tryInterval, reachableInterval, NetworkStateChanged));

    /// <summary>Replaces the checker by one that checks whether this computer has a network.</summary>
    public static void SetCheckerWithEngineDefault(byte maxTryCount, float tryInterval, float reachableInterval) =>
        Set(new EngineDefaultCheckRoutine(maxTryCount, tryInterval, reachableInterval, NetworkStateChanged));

    static void Set(CheckRoutine next)
    {
        routine.Value?.StopUpdateLoop();
        routine.Value = next;
    }

    /// <summary>Called when a request has got no answer. If the services count as reachable, they're checked again at once.</summary>
    internal static void Doubt() => routine.Value?.Doubt();

    internal static void NetworkStateChanged(bool isReachable)
    {
        reachable.Value = isReachable;
        listeners.Value.Call(isReachable);
    }
}
