namespace Zephra;

/// The players that compete in the star league. Nobody does yet.
public static class FirebaseRanking
{
    public static void WriteScore(int score) { }

    /// The player leaves his group and starts in a new one.
    public static void ResetRankingIndex() { }
}
