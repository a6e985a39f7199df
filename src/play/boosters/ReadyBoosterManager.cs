namespace Zephra;

/// The boosters that the player took into the level.
public static class ReadyBoosterManager
{
    /// Balls that boosters add, in launch order.
    public static IEnumerable<(BallType Type, int Count)> BallBoosters => [];
    public static bool IsRemoveGhostUsed => false;
    public static bool CheckBallBooster() => false;
    public static bool IsUsed(BallType type) => false;
    public static int GetBallCount() => 0;

    /// None is chosen.
    public static void Init() { }

    /// Pays for the chosen ones.
    public static void UseReadyBooster() { }
}
