namespace Zephra;

/// The map of the levels. There's none yet.
public static class LevelRoot
{
    /// From 1.
    public static void SaveLastPlayedLevel(int level) { }

    /// For developers, who may jump ahead.
    public static void CheatClearPrevLevels(LevelData level) { }
}
