namespace Zephra;

/// <summary>Asked by everything that is only for developers.</summary>
public static class CheatManager
{
    public static bool IsCheat => Profile.IsEnableCheat;

    /// <summary>A level, from 1, opens when the one before it is cleared; to developers all are open.</summary>
    public static bool CanOpenLevel(int currentLevel, int highestCleardLevelIndex) =>
        CanOpenLevelInternal(currentLevel, highestCleardLevelIndex, isDeploy: true, IsCheat);

    // ---- For any player, and for a build that isn't for players ----

    public static bool CanOpenLevelInternal(int currentLevel, int highestCleardLevelIndex, bool isDeploy, bool isCheat) =>
        highestCleardLevelIndex >= currentLevel - 1 || CanCheatButtonInternal(isDeploy, isCheat);

    public static bool CanCheatButtonInternal(bool isDeploy, bool isCheat) => isCheat || !isDeploy;
}
