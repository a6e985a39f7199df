namespace Zephra;

/// Whether the game's servers answer. None is asked yet.
public static class GlobalNetworkChecker
{
    public static bool IsReachable { get; internal set; } = true;
}
