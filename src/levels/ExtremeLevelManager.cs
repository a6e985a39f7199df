namespace Zephra;

/// Harder levels between the main ones. None has opened yet.
public static class ExtremeLevelManager
{
    /// Finds the next one that will open.
    public static void Init() { }

    /// It's the turn of one.
    public static bool IsExtremeLevel => false;
    public static int CurrentExtremeLevelIndex => 0;
    public static LevelData? GetExtremeLevelData() => null;

    /// The player has come to this main level, from 0.
    public static int CurrentNormalLevel { set { } }

    /// The current one has begun, and that counts as played.
    public static void CheckPlayed() { }

    /// The player knows what an extreme level brings.
    public static bool DidShowRewardTutorial { get; set; }
}
