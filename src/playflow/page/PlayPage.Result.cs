namespace Zephra;

/// What follows a level's end. First the player keeps what he has earned, then everybody else hears of it, then he sees it.
public sealed partial class PlayPage
{
    const int RevivalLines = 3;

    /// Tells advertisers that a player stays; the middle ones tell the analysts, too.
    static readonly int[] attributedLevels = [1, 69, 100, 160, 200], analysedLevels = [10, 20, 45];

    public void OnGameResult(bool isClear, int starCount)
    {
        if (SolverManager.IsActive)
        {
            SolverManager.OnLevelFinished(CreateCustomSolverResult(isClear, starCount));
            return;
        }
        if (PlayRecordManager.IsActive) PlayRecordManager.SendLog(CreateCustomSolverResult(isClear, starCount));
        var result = new GameResult(Level, PlayedLevelIndex, isClear, starCount);
        bool isWon = isClear && !result.Mode.IsEndless;
        if (isWon) LevelClear.Record(result);
        Tell(() => PlayLogger.SendLevelQuality(isClear, Level), () => PlayLogger.SendLevelInfo(isClear, Level));
        if (isWon && result.IsOfPack) Tell(() => ActionEventManager.AddValue("AEO_LEVEL", 1));
        if (isWon || !result.Mode.CanRevive) ShowResultPopup(result).Forget();
        else ShowRevivalPopup(result).Forget();
    }

    CustomSolverResult CreateCustomSolverResult(bool isCleared, int starCount) => new(Level.index + 1, isCleared,
        SolverManager.playCount, game.turnCount, game.removeCount, game.firstShot, starCount, game.isKeyLevel, game.leftRemoveBlockCount);

    /// Logs and uploads. A failing one costs a line in the log, and the player nothing.
    static void Tell(params ReadOnlySpan<Action> listeners)
    {
        foreach (var listener in listeners) IHandler.Call(listener);
    }

    // ---- Another chance ----

    async Task ShowRevivalPopup(GameResult result)
    {
        Tell(() => PlayLogger.SendNarrowness(WinInfo.FAIL, Level));
        var revival = await RevivalPopup.Open(game.revivalCount);
        Tell(() => PlayLogger.RevivalLogEvent(revival, Level));
        if (revival == RevivalResult.NotUse)
        {
            await ShowResultPopup(result);
            return;
        }
        Tell(() => PlayLogger.ContinueUseLog(revival, Level));
        game.isRevivalUsed = true;
        game.Revival(revival == RevivalResult.VideoUse ? game.watchVideoCount : RevivalLines, game.revivalCount > 1, game.revivalCount > 2);
        if (revival != RevivalResult.FreeUse) game.revivalCount++;
    }

    // ---- The result ----

    async Task ShowResultPopup(GameResult result)
    {
        Root.Data.ResetTrialBall();
        var mode = result.Mode;
        if (!result.IsClear)
        {
            mode.OnGivenUp();
            if (mode.IsContentMode) FailRush.IncreaseFailCount();
        }
        TellResult(result);
        if (mode.IsContentMode && MedalRushManager.CanPlayEvent() && MedalRushManager.IsShowCurrentMedalPopup())
            await MedalRushPopup.Open(isWon: true);
        UpdateStarQuest();
        string? choice = await mode.ShowResult(result);
        if (result.HasReward) HandleResultPopup(choice);
        else CheckAd(choice);
    }

    void TellResult(GameResult result)
    {
        if (result.Mode.IsContentMode) TellContentResult(result);
        else if (result.Mode is HolidayMode) TellHolidayResult(result);
        if (!result.Mode.IsEndless) Tell(FirebaseData.Send);
        Tell(() => PlayLogger.EndStageEvent(result.WinInfo, result.StarCount, Level));
    }

    void TellContentResult(GameResult result)
    {
        int level = result.LevelNumber, revivals = game.revivalCount - 1;
        string stage = result.Mode.IsMain ? $"{level:0000}" : result.Mode.LogName;
        Tell(
            () => AnalyticsHelper.LogEvent("revivalrate", level, RevivalPopup.showCount, revivals),
            () => LogResult(stage, result),
            () => AnalyticsHelper.LogEvent("medalrush", stage, result.Medals, revivals),
            () => MirraneHelper.UploadClientData("gamedata"));
        if (!result.IsClear) Tell(() => GoldenCupManager.SendLogLevelClear(WinInfo.FAIL));
        else
        {
            Tell(() => ConnectionStepLogHelper.SendClearLevel(level));
            if (result.Mode.IsMain && !result.WasClear) Tell(() => SendAppsFlyerLog(level));
        }
    }

    static void SendAppsFlyerLog(int level)
    {
        if (attributedLevels.Contains(level)) AppsFlyerLogger.SendEvent($"af_level{level}_clear");
        if (!analysedLevels.Contains(level)) return;
        AppsFlyerLogger.SendEvent($"level_{level}_clear");
        AnalyticsHelper.LogEvent($"level_{level}_clear", ANALYTICS_TYPE.FIREBASE);
    }

    void TellHolidayResult(GameResult result)
    {
        Tell(() => LogResult($"{result.Mode.LogName}_{result.LevelNumber}", result));
        if (result.IsClear) Tell(() => MirraneHelper.UploadClientData("gamedata"));
    }

    void LogResult(string stage, GameResult result) => AnalyticsHelper.LogEvent("Result", stage, result.IsClear ? 1 : 0,
        Root.Data.gameData.record.currentBallName, "", result.IsClear ? game.scoreHandler.CurrentScore : 0);
}
