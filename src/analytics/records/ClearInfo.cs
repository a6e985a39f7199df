namespace Zephra;

/// <summary>The log record of one play of a level.</summary>
sealed class ClearInfo
{
    public string stageName = "", narrowness = "", failReason = "", assetBundleVersion = "", dynamicDifficulty = "", customData = "";
    public int continueCount, earnMoveCount, givenMove, leftMove, previousStar, currentStar = -1, endScore;
    public bool isFirstTry;
    public WinInfo winInfo = WinInfo.CANCEL;
    public double seconds;
    public List<string> usedItems = [], inventoryItems = [];
    public ClearMissionInfo[] startMissions = [], finishMissions = [];

    /// <summary>Each mission with its count at the start and at the end of the level.</summary>
    internal string Missions => startMissions.Length != finishMissions.Length ? ""
        : string.Join('/', startMissions.Zip(finishMissions, (start, finish) => $"{start.Name}_{start.Count}_{finish.Count}"));
}
