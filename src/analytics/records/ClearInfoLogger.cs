using QarthModule.CommonLog;

namespace Zephra;

/// <summary>How far a play of a level has got.</summary>
public enum ClearTimeStamp { PENDING, PLAYING, FINISHING, DONE }

/// <summary>
/// Logs a play of a level when it ends. If the program ended while the game was paused, the play is logged as cancelled when the next level
/// starts.
/// </summary>
public sealed class ClearInfoLogger : ICommonLogger
{
    /// <summary>
    /// The maximum length of a text in the record. If a list of items is longer, the lists are logged as events of their own.
    /// </summary>
    const int MaxTextLength = 99;

    static readonly Kept<ClearInfo?> unsent = new("ClearInfoLogger_SaveKey") { StaysHere = true };

    readonly ClearInfo info = new();
    double started;

    public ClearInfoLogger() => SendSavedLog();

    public ClearTimeStamp CurrentPhaseOn { get; private set; }

    /// <summary>
    /// Starts the record of a play. `isFirstTryLevel` tells whether the level was never cleared before: its earlier stars are then logged
    /// as -1.
    /// </summary>
    public void StartProcessWith(int previousStar, bool isFirstTryLevel, int givenMove, params ClearMissionInfo[] missions)
    {
        CurrentPhaseOn = ClearTimeStamp.PLAYING;
        CoffreyStage.Session = $"{Guid.NewGuid()}";
        info.previousStar = previousStar;
        info.isFirstTry = isFirstTryLevel;
        info.givenMove = givenMove;
        info.startMissions = missions;
        started = Clock.SinceStart;
    }

    public void SetFailReason(string reason) => info.failReason = reason;
    public void AddUsedItem(string itemId) => info.usedItems.Add(itemId);

    /// <summary>Adds an item whose count is logged at the end of the level.</summary>
    public void AddInventoryItem(string itemId)
    {
        if (!info.inventoryItems.Contains(itemId)) info.inventoryItems.Add(itemId);
    }

    public void OnContinue() => info.continueCount++;
    public void OnEarnMoveCount(int count) => info.earnMoveCount += count;

    /// <summary>Sets the measure of how narrowly the player wins or loses.</summary>
    public void SetNarrowness(float value) => info.narrowness = $"{value:0.00}";

    public void SendNarrowness(WinInfo winInfo, float value)
    {
        SetNarrowness(value);
        LogHelper.Log("Clearinfo_Narrowness", (int)winInfo, info.continueCount, CoffreyStage.StageName, info.narrowness);
    }

    public void FinishProcessWith(WinInfo winInfo, int currentStar, int leftMove, int endScore, params ClearMissionInfo[] missions)
    {
        CurrentPhaseOn = ClearTimeStamp.FINISHING;
        unsent.Value = null;
        if (winInfo != WinInfo.FAIL) info.failReason = ""; // PlayLogger sets a reason at each pause
        Fill(winInfo, currentStar, leftMove, endScore, missions);
        Send(info);
        CoffreyStage.Session = null;
        CurrentPhaseOn = ClearTimeStamp.DONE;
    }

    /// <summary>Saves the record when the game is paused, as the program may end before the player is back.</summary>
    public void PauseProcessWith(int currentStar, int leftMove, int endScore, params ClearMissionInfo[] missions)
    {
        Fill(WinInfo.CANCEL, currentStar, leftMove, endScore, missions);
        unsent.Value = info;
    }

    void Fill(WinInfo winInfo, int currentStar, int leftMove, int endScore, ClearMissionInfo[] missions)
    {
        info.winInfo = winInfo;
        info.currentStar = currentStar;
        info.leftMove = leftMove;
        info.endScore = endScore;
        info.finishMissions = missions;
        info.seconds = Clock.SinceStart - started;
        info.stageName = CoffreyStage.StageName;
    }

    public void OnApplicationPause(bool isPaused)
    {
        if (isPaused) PauseProcessWith(info.currentStar, info.leftMove, info.endScore, info.finishMissions);
        else unsent.Value = null;
    }

    static void SendSavedLog()
    {
        if (unsent.Value is { stageName: not "" } saved) Send(saved);
        unsent.Value = null;
    }

    static void Send(ClearInfo info)
    {
        string used = string.Join('/', info.usedItems),
            owned = string.Join('/', info.inventoryItems.Select(id => $"{id}_{Wallet.GetItemCount(id)}"));
        bool isLong = used.Length > MaxTextLength || owned.Length > MaxTextLength;
        int moves = info.givenMove + info.earnMoveCount - info.leftMove;
        LogHelper.Log("Clearinfo", (int)info.winInfo, $"{info.seconds:0.00}", info.stageName,
            $"{(info.isFirstTry ? -1 : info.previousStar)}_{info.currentStar}", info.narrowness,
            $"{info.givenMove}_{info.earnMoveCount}_{moves}_{info.leftMove}", string.Concat(info.Missions.Take(MaxTextLength)),
            info.continueCount, info.failReason, info.endScore, info.assetBundleVersion, info.dynamicDifficulty,
            isLong ? "next" : used, isLong ? "next" : owned, info.customData);
        if (!isLong) return;
        SendList("Clearinfo_usedItems", info.stageName, used);
        SendList("Clearinfo_inventoryItems", info.stageName, owned);
    }

    static void SendList(string eventName, string stage, string items) =>
        LogHelper.Log(eventName, [stage, .. items.Chunk(MaxTextLength).Select(piece => new string(piece))]);
}
