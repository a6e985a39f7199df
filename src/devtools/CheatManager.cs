namespace Zephra;

/// <summary>Tells whether the player may use developers' features. Everything that is only for developers asks here.</summary>
public static class CheatManager
{
    public static bool IsCheat => Profile.IsEnableCheat;

    /// <summary>
    /// Whether a level is open. It opens when the one before it is cleared; for developers, all levels are open. Both parameters are
    /// numbers of levels, from 1, though one is called an index.
    /// </summary>
    public static bool CanOpenLevel(int currentLevel, int highestCleardLevelIndex) =>
        CanOpenLevelInternal(currentLevel, highestCleardLevelIndex, isDeploy: true, IsCheat);

    // ---- The same rules for a given build and player ----

    public static bool CanOpenLevelInternal(int currentLevel, int highestCleardLevelIndex, bool isDeploy, bool isCheat) =>
        highestCleardLevelIndex >= currentLevel - 1 || CanCheatButtonInternal(isDeploy, isCheat);

    public static bool CanCheatButtonInternal(bool isDeploy, bool isCheat) => isCheat || !isDeploy;
}
