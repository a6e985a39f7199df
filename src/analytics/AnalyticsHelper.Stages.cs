namespace Zephra;

/// <summary>Logs how long levels take.</summary>
public static partial class AnalyticsHelper
{
    /// <summary>Each level up to this one has events of its own: analysts count how many players begin and clear it.</summary>
    const int LastCountedLevel = 5;

    /// <summary>The seconds played in the level that is in progress, saved when the game is left. Deleted at the level's end.</summary>
    static readonly Kept<float> leftAfter = new("AnalyticsManager.STAGE_EVENT_MARKER") { StaysHere = true };

    static double startTime;
    static readonly PerRun<bool> isInStage = new();

    /// <summary>
    /// Begins to measure a stage. If the last one hasn't ended yet, that is logged as an error, the new stage takes its place without a
    /// start event, and the result is false.
    /// </summary>
    public static bool StartStageEvent(string stage, int? level)
    {
        if (leftAfter.Value is > 0 and var seconds) LogEvent("clearinfo", -1, seconds, Profile.LastStageName, -1);
        leftAfter.Value = 0;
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
        leftAfter.Value = 0;
        if (isClear && level <= LastCountedLevel) LogEvent($"cleared_level{level}", 1);
        LogLevelName("level_end", Profile.LastStageName);
        return true;
    }

    static void LogLevelName(string eventName, string stage) =>
        LogEvent(eventName, ANALYTICS_TYPE.FIREBASE, new EventParameters { ["level_name"] = stage });

    /// <summary>Saves the level's time, in case the player doesn't come back to it.</summary>
    static void KeepStageTime()
    {
        if (isInStage.Value) leftAfter.Value = (float)(Clock.Game - startTime);
    }
}
