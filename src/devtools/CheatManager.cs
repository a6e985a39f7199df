namespace Zephra;

/// Asked by everything that is only for developers.
public static class CheatManager
{
    public static bool IsCheat => Profile.IsEnableCheat;

    /// A level, from 1, opens when the one before it is cleared; to developers all are open.
    public static bool CanOpenLevel(int currentLevel, int highestCleardLevelIndex) => highestCleardLevelIndex >= currentLevel - 1 || IsCheat;
}
