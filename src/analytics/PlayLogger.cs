using QarthModule.CommonLog;

namespace Zephra;

/// <summary>Logs a level from its start to its end.</summary>
public static class PlayLogger
{
    const string FirstRevival = "FIRST_REVIVAL_LEVEL";

    /// <summary>The log adds this number of moves when the player goes on after a loss, unless they have watched a video for it.</summary>
    const int BoughtMoves = 3;

    /// <summary>The log adds this number of moves when the player has watched a video to go on after a loss.</summary>
    const int WatchedMoves = 1;

    const int MaxNumberedRevivals = 3;

    /// <summary>The number of the first level in which the player paid to go on after a loss. 0 if there's none.</summary>
    static readonly Kept<int> firstRevivalLevel = new(FirstRevival);

    static readonly COFFREY_INVEN[] counted =
        [COFFREY_INVEN.coin, COFFREY_INVEN.doubleball, COFFREY_INVEN.thunder, COFFREY_INVEN.laser, COFFREY_INVEN.hammer];

    /// <summary>The record of the level in progress.</summary>
    static readonly PerRun<ClearInfoLogger?> running = new();

    static ref ClearInfoLogger? clearInfo => ref running.Value;

    static GameManager Game => GameManager.Instance;
    static bool IsEndless => GameMode.Current.IsEndless;

    static object NameOf(LevelData level) => IsEndless ? GameMode.Current.StagePath : level.index + 1;

    // ---- Start and end ----

    public static void StartStageEvent(LevelData level)
    {
        if (clearInfo != null) return;
        string stage = IsEndless ? GameMode.Current.StagePath : GameMode.Current.GetStageName(level);
        AnalyticsHelper.StartStageEvent(stage, CountedLevel(level));
        CoffreyStage.SetStageName(stage);
        clearInfo = new();
        if (IsEndless) clearInfo.StartProcessWith(0, true, 0);
        else clearInfo.StartProcessWith(level.record.starCount, !level.record.isClear, HeightOf(level));
        foreach (var item in counted) clearInfo.AddInventoryItem($"{item}");
        CommonLogEventSender.Register(clearInfo);
    }

    /// <summary>
    /// Returns the level's number in the main mode, and null in other modes: their first levels mustn't count as the game's first levels.
    /// </summary>
    static int? CountedLevel(LevelData level) => GameMode.Current.IsMain ? level.index + 1 : null;

    public static void EndStageEvent(WinInfo winInfo, int starCount, LevelData level)
    {
        if (clearInfo is not { } ended) return;
        clearInfo = null;
        CommonLogEventSender.Unregister(ended);
        if (winInfo != WinInfo.WIN && !IsEndless)
            AnalyticsHelper.LogEvent("Fail", level.index + 1, HeightOf(level), Game.GetCurrLineCount(), Game.GetCurrHeight(),
                Game.leftRemoveBlockCount);
        if (winInfo == WinInfo.FAIL) ended.SetFailReason("use_all_moves");
        float narrowness = Narrowness(level);
        ended.SendNarrowness(winInfo, narrowness);
        AnalyticsHelper.EndStageEvent(winInfo == WinInfo.WIN, starCount, narrowness, CountedLevel(level));
        ended.FinishProcessWith(winInfo, starCount, LeftMoves(level), Score);
    }

    /// <summary>Saves the level's record when the game is paused, as the program may end before the player is back.</summary>
    public static void SavePauseLog(LevelData level)
    {
        clearInfo?.SetFailReason("pause_app");
        clearInfo?.SetNarrowness(1 - Game.GetCurrHeight() / (float)HeightOf(level));
        clearInfo?.PauseProcessWith(Game.scoreHandler.starCount, LeftMoves(level), Score);
    }

    public static void AddUsedItem(string itemId) => clearInfo?.AddUsedItem(itemId);

    // ---- Measures ----

    /// <summary>Returns the number of the highest row that isn't empty, from 1.</summary>
    static int HeightOf(LevelData level) =>
        level.tiles.FindLastIndex(tile => tile.type != TileType.NONE) is >= 0 and var last ? last / level.width + 1 : level.height;

    static int LeftMoves(LevelData level) => HeightOf(level) - Game.Play.turnCount;

    static int Score => IsEndless ? Game.scoreHandler.classicCurrScore : Game.scoreHandler.CurrentScore;

    /// <summary>Returns how often blocks came close to the ground, in relation to the level's height.</summary>
    static float Narrowness(LevelData level) => Game.Play.warningCount / (float)Math.Max(1, HeightOf(level) - 5);

    /// <summary>Logs how often blocks came close to the ground. Called when the player is offered to go on after a loss.</summary>
    public static void SendNarrowness(WinInfo winInfo, LevelData level) => clearInfo?.SendNarrowness(winInfo, Narrowness(level));

    /// <summary>
    /// Logs how well the player did. After a clear, this is their score in percent of the score for three stars, rounded down to hundreds,
    /// but at least 100. After a loss it's -100.
    /// </summary>
    public static void SendLevelQuality(bool isClear, LevelData level)
    {
        if (IsEndless) return;
        var (part, whole) = isClear ? (Game.scoreHandler.CurrentScore, Game.scoreHandler.Star3Score)
            : (Game.leftRemoveBlockCount, Game.totalRemoveBlockCount);
        AnalyticsHelper.LogEvent("LevelQuality", level.index + 1, isClear ? 1 : 0, (isClear ? 1 : -1) * Hundreds(part, whole));
    }

    internal static int Hundreds(int part, int whole) => whole == 0 ? 100 : Math.Max(1, part / whole) * 100;

    public static void SendLevelInfo(bool isClear, LevelData level)
    {
        if (!IsEndless) AnalyticsHelper.LogEvent("LevelInfo", isClear, level.index + 1, Game.Play.turnCount, Game.Play.turnCount - 4);
    }

    // ---- Revivals ----

    public static void RevivalLogEvent(RevivalResult result, LevelData level)
    {
        if (result != RevivalResult.NotUse) ActionEventManager.AddValue("AEO_CONT", 1);
        if (IsEndless) AnalyticsHelper.LogEvent("Revival", NameOf(level), (int)result, Game.Play.revivalCount - 1);
        else AnalyticsHelper.LogEvent("Revival", level.index + 1, (int)result, Game.Play.revivalCount - 1, MedalRushManager.MedalRushCount,
            Game.GetDeadLineNumber() + 1);
        AppsFlyerLogger.SendEvent("Revival");
    }

    /// <summary>Logs how the player got a revival. Must be called before the game counts the revival.</summary>
    public static void ContinueUseLog(RevivalResult result, LevelData level)
    {
        bool isPaid = result is RevivalResult.CoinUse or RevivalResult.PremiumPassPurchaseUse;
        int number = isPaid ? Math.Clamp(Game.Play.revivalCount, 1, MaxNumberedRevivals) : 1;
        string name = $"continue_{number}_{(isPaid ? "coin" : result == RevivalResult.FreeUse ? "free" : "reward")}";
        AnalyticsHelper.LogEvent(name, NameOf(level));
        AppsFlyerLogger.SendEvent(name);
        clearInfo?.OnContinue();
        clearInfo?.OnEarnMoveCount(result == RevivalResult.VideoUse ? WatchedMoves : BoughtMoves);
        switch (result)
        {
            case RevivalResult.VideoUse: FirebaseData.use_video_revival_count.Value++; break;
            case RevivalResult.CoinUse: FirebaseData.use_paid_revival_count.Value++; break;
            default: FirebaseData.use_free_revival_count.Value++; break;
        }
        if (!isPaid || firstRevivalLevel.Value != 0) return;
        firstRevivalLevel.Value = level.index + 1;
        AnalyticsHelper.LogEvent(FirstRevival, level.index + 1);
    }
}
