namespace Zephra;

/// What is logged of one play of a level.
sealed class ClearInfo
{
    public string stageName = "", narrowness = "", failReason = "";
    public int continueCount, earnMoveCount, givenMove, leftMove, previousStar, currentStar = -1, endScore;
    public bool isFirstTry;
    public WinInfo winInfo = WinInfo.CANCEL;
    public double seconds;
    public List<string> usedItems = [], inventoryItems = [];
}
