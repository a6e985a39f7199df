namespace Zephra;

/// Whether the player is asked how he likes the game. Nobody asks yet.
public static class RateManager
{
    /// The level, from 1, after which it's too early.
    public const int NotOpenLevel = 10;

    public static bool CanShow => false;
    public static void SetShown() { }
    public static void SetRateComplete() { }
}
