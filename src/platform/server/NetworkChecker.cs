namespace Zephra;

/// <summary>Lets each feature check for itself whether a service or the network can be reached.</summary>
public static class NetworkChecker
{
    static readonly Dictionary<int, CheckRoutine> routineList = [];
    static int nextKey;

    /// <summary>Starts to check whether a service answers. Returns the key for <see cref="RemoveChecker"/>.</summary>
    public static int AddCheckerWithHttpHead(string targetUrl, byte maxTryCount, float tryInterval, float reachableInterval,
        Action<bool> callback) =>
        Add(new HeadCheckRoutine(targetUrl, maxTryCount, tryInterval, reachableInterval, callback));

    public static int AddCheckerWithEngineDefault(byte maxTryCount, float tryInterval, float reachableInterval, Action<bool> callback) =>
        Add(new EngineDefaultCheckRoutine(maxTryCount, tryInterval, reachableInterval, callback));

    static int Add(CheckRoutine routine)
    {
        routineList.Add(++nextKey, routine);
        return nextKey;
    }

    public static void RemoveChecker(int key)
    {
        if (routineList.Remove(key, out var routine)) routine.StopUpdateLoop();
    }
}
