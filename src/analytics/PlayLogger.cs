namespace Zephra;

public enum WinInfo { CANCEL = -1, FAIL, WIN }

/// The log of a level from its start to its end. Nobody reads one yet.
public static class PlayLogger
{
    public static void StartStageEvent(LevelData level) { }
    public static void EndStageEvent(WinInfo winInfo, int starCount, LevelData level) { }
    public static void SendLevelQuality(bool isClear, LevelData level) { }
    public static void SendLevelInfo(bool isClear, LevelData level) { }
    public static void SendNarrowness(WinInfo winInfo, int starCount, LevelData level) { }
    public static void RevivalLogEvent(RevivalResult result, LevelData level) { }
    public static void ContinueUseLog(RevivalResult result, LevelData level) { }
    public static void SavePauseLog(LevelData level) { }
    public static void AddUsedItem(string itemId) { }
}
