namespace Zephra;

public enum SeasonCountType { CURRENT, PREVIOUS }

/// The season pass. No season is running yet.
public static class PremiumPassManager
{
    public static bool CanParticipate => false;
    public static bool CanCollectGame => false;

    /// What a clear of the level that is played would give.
    public static int WillGetCollectCountThisGame { get; set; }

    public static int GetCountByLevel(LevelData level) => 0;

    /// The first count has come to a step beyond that of the second.
    public static bool IsStepUpgradable(SeasonCountType count, SeasonCountType than) => false;

    /// Collects what a first clear gives.
    public static void ProcessAfterGameClear(int playedLevelIndex, LevelData level) { }
}
