namespace Zephra;

/// <summary>Logs the start and the end of levels, and how long they took.</summary>
public static partial class AnalyticsHelper
{
    /// <summary>
    /// The last level that has events of its own. Analysts use these events to count the players who begin and clear the first levels.
    /// </summary>
    const int LastCountedLevel = 5;

    /// <summary>The seconds played in the current level until the game was last paused. Zero after the level's end.</summary>
    static readonly Kept<float> playedBefore = new("AnalyticsManager.STAGE_EVENT_MARKER") { StaysHere = true };

    static double startTime;
    static readonly PerRun<bool> isInStage = new();

    /// <summary>
    /// Logs the start of a level. If the earlier level hasn't ended yet, logs an error instead and returns false. The new level replaces
    /// the earlier one in any case.
    /// </summary>
    public static bool StartStageEvent(string stage, int? level)
    {
        if (playedBefore.Value is > 0 and var seconds) LogEvent("clearinfo", -1, seconds, Profile.LastStageName, -1);
        playedBefore.Value = 0;
        bool canStart = !isInStage.Value;
        if (canStart)
        {
            if (level <= LastCountedLevel) LogEvent($"enter_level{level}", 1);
            LogLevelName("level_start", stage);
        }
        else Debugger.Error($"AnalyticsManager.StartStageEvent: {Profile.LastStageName} hasn't ended when {stage} starts");
        Profile.LastStageName = stage;
        startTime = Clock.Game;
        isInStage.Value = true;
        return canStart;
    }

    public static bool EndStageEvent(bool isClear, int starCount, float narrowness, int? level)
    {
        if (!isInStage.Value)
        {
            Debugger.Error("AnalyticsManager.EndStageEvent: no stage has started");
            return false;
        }
        isInStage.Value = false;
        LogEvent("clearinfo", isClear ? 1 : 0, (float)(Clock.Game - startTime), Profile.LastStageName,
            isClear ? starCount : -1, narrowness);
        playedBefore.Value = 0;
        if (isClear && level <= LastCountedLevel) LogEvent($"cleared_level{level}", 1);
        LogLevelName("level_end", Profile.LastStageName);
        return true;
    }

    static void LogLevelName(string eventName, string stage) =>
        LogEvent(eventName, ANALYTICS_TYPE.FIREBASE, new EventParameters { ["level_name"] = stage });

    /// <summary>Saves the level's time, in case the player doesn't come back to it.</summary>
    static void KeepStageTime()
    {
        if (isInStage.Value) playedBefore.Value = (float)(Clock.Game - startTime);
    }
}
