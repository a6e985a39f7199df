namespace Zephra;

/// A bundle for players who stand before a hard level. It isn't sold yet.
public static class HardLevelBundleManager
{
    public static bool CanShow(LevelData level, GAME_MODE mode) => false;

    /// It was offered for this level, from 0.
    public static void SetShown(int levelIndex) { }

    public static void SetNextCanShowTime(bool isPurchase) { }
}
