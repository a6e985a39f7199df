namespace Zephra;

/// The kind of level that stars come from; each fills the bank at its own rate.
public enum PiggyBankCollectPlace { Normal, Hard, SuperHard, GoldenCup, ExtremeLevel }

/// Stars that save up coins to buy. It isn't open yet.
public static class PiggyBankManager
{
    static PiggyBankManager() => PlayerState.Forgotten += static () => PiggyStarCount = 0;

    public static bool CanShow => false;

    public static int MaxCoin => 650;

    public static void SetCoin(int coins) { }

    /// Of the last clear.
    public static int PiggyStarCount { get; private set; }

    public static void CollectStars(int won)
    {
        if (CanShow) PiggyStarCount = Math.Min(won, 3);
    }

    /// True the first time that it's asked after the opening.
    public static bool IsFirstArrivalLevel() => false;

    public static PiggyBankCollectPlace ConvertLevelTypeToPiggyBankCollectPlace(LevelType type) => (PiggyBankCollectPlace)type;

    /// Offers what was saved up at the next visit of the lobby.
    public static void SetLeavePlayPage() { }
}
