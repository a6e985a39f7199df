namespace Zephra;

/// <summary>Whether the game's services can be reached. What needs them asks here first.</summary>
public static class GlobalNetworkChecker
{
    static readonly PerWorld<CheckRoutine?> routine = new();

    /// <summary>Null while it isn't known.</summary>
    static readonly PerWorld<bool?> reachable = new();

    static readonly PerWorld<Action<bool>?> listeners = new();

    /// <summary>Told when it changes, and once by each new check; at once to listeners that join later.</summary>
    public static event Action<bool> OnNetworkStateChanged
    {
        add
        {
            listeners.Value += value;
            if (reachable.Value is { } known) value(known);
        }
        remove => listeners.Value -= value;
    }

    /// <summary>True until the contrary is known.</summary>
    public static bool IsReachable => reachable.Value ?? true;

    /// <summary>From now on that service counts.</summary>
    public static void SetCheckerWithHttpHead(string targetUrl, byte maxTryCount, float tryInterval, float reachableInterval) =>
        Set(new HeadCheckRoutine(targetUrl, maxTryCount, tryInterval, reachableInterval, NetworkStateChanged));

    /// <summary>From now on the computer's own word counts.</summary>
    public static void SetCheckerWithEngineDefault(byte maxTryCount, float tryInterval, float reachableInterval) =>
        Set(new EngineDefaultCheckRoutine(maxTryCount, tryInterval, reachableInterval, NetworkStateChanged));

    static void Set(CheckRoutine next)
    {
        routine.Value?.StopUpdateLoop();
        routine.Value = next;
    }

    /// <summary>Called when a request has got no answer.</summary>
    internal static void Doubt() => routine.Value?.Doubt();

    internal static void NetworkStateChanged(bool isReachable)
    {
        reachable.Value = isReachable;
        listeners.Value.Call(isReachable);
    }
}
