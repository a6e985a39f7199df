namespace Zephra;

public enum SeasonCountType { CURRENT, PREVIOUS }

/// The season pass. No season is running yet.
public static class PremiumPassManager
{
    static PremiumPassManager() => PlayerState.Forgotten += static () =>
        (WillGetCollectCountThisGame, HasGoldenPiggyBank, NowSeasonInfo) = (0, false, null);

    public static bool CanParticipate => false;
    public static bool CanCollectGame => false;
    public static bool IsPremium => false;

    /// The player has fetched the season's first premium reward.
    public static bool HasGoldenPiggyBank { get; internal set; }

    /// The shop may sell this season's pass.
    public static bool CanShowStoreWidget => false;

    /// The season that the player can collect for, and when it ends in his own time.
    public static (int SeasonNumber, DateTime EndTime)? NowSeasonInfo { get; internal set; }
    public static bool IsStepUpgradableIfClearThisGame => false;

    /// The season has begun, and the player doesn't know it.
    public static bool CanShowAlarmPopup => false;
    public static bool DidShowStartPopup { set { } }

    /// What a clear of the level that is played would give.
    public static int WillGetCollectCountThisGame { get; set; }

    public static int GetCountByLevel(LevelData level) => 0;

    /// The first count has come to a step beyond that of the second.
    public static bool IsStepUpgradable(SeasonCountType count, SeasonCountType than) => false;

    public static PremiumPassClearWidgetState CanShowClearPopupWidget(bool isClear, int level, bool isAlreadyClear) => default;

    /// Collects what a first clear gives.
    public static void ProcessAfterGameClear(int playedLevelIndex, LevelData level) { }

    /// How the makers give a season's pass away; null where there's no such season.
    public static Action? Gift(int seasonNumber) => null;

    /// Whether the player has bought the pass.
    public static Task<bool> ShowPurchaseFlow(string where) => Task.FromResult(false);
}
