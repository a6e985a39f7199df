namespace Zephra;

/// What follows a level's end. First the player keeps what he has earned, then everybody else hears of it, then he sees it.
public sealed partial class PlayPage
{
    const int RevivalLines = 3;

    /// Tells advertisers that a player stays; the middle ones tell the analysts, too.
    static readonly int[] attributedLevels = [1, 69, 100, 160, 200], analysedLevels = [10, 20, 45];

    /// In the endless mode, which ends with a full board, a clear is a new record. The medals are those from before.
    readonly record struct GameResult(bool IsClear, int StarCount, bool WasClear, int Medals)
    {
        public WinInfo WinInfo => IsClear ? WinInfo.WIN : WinInfo.FAIL;

        /// Only main levels are played again after a clear.
        public bool IsAlreadyClear => WasClear && MainPage.gameMode == GAME_MODE.NORMAL;
    }

    public void OnGameResult(bool isClear, int starCount)
    {
        if (SolverManager.IsActive)
        {
            SolverManager.OnLevelFinished(isClear, CreateCustomSolverResult(isClear, starCount));
            return;
        }
        var result = new GameResult(isClear, starCount, Level.record.isClear, MedalRushManager.MedalRushCount);
        bool mayGoOn = !isClear || MainPage.gameMode == GAME_MODE.CLASSIC;
        if (!mayGoOn) RecordClear(result);
        Tell(() => PlayLogger.SendLevelQuality(isClear, Level), () => PlayLogger.SendLevelInfo(isClear, Level));
        if (mayGoOn) ShowRevivalPopup(result).Forget();
        else
        {
            Tell(() => ActionEventManager.AddValue("AEO_LEVEL", 1));
            ShowResultPopup(result).Forget();
        }
    }

    CustomSolverResult CreateCustomSolverResult(bool isCleared, int starCount) => new(SolverManager.CurrentLevelIndex, isCleared,
        SolverManager.playCount, game.turnCount, game.removeCount, game.firstShot, starCount, game.isKeyLevel, game.leftRemoveBlockCount);

    /// Logs and uploads. A failing one costs a line in the log, and the player nothing.
    static void Tell(params ReadOnlySpan<Action> listeners)
    {
        foreach (var listener in listeners) IHandler.Call(listener);
    }

    // ---- Another chance ----

    async Task ShowRevivalPopup(GameResult result)
    {
        Tell(() => PlayLogger.SendNarrowness(WinInfo.FAIL, result.StarCount, Level));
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

    Task ShowResultPopup(GameResult result)
    {
        Root.Data.ResetTrialBall();
        return MainPage.gameMode switch
        {
            GAME_MODE.NORMAL or GAME_MODE.GOLDENCUP or GAME_MODE.EXTREMELEVEL => ShowNormalResultPopup(result),
            GAME_MODE.WEEKEND => ShowWeekendResultPopup(result),
            GAME_MODE.CLASSIC => ShowClassicModeResultPopup(result),
            _ => ShowEventResultPopup(result),
        };
    }

    async Task ShowNormalResultPopup(GameResult result)
    {
        if (!result.IsClear)
        {
            MedalRushManager.ResetMedalCount();
            FailRush.IncreaseFailCount();
        }
        TellNormalResult(result);
        if (MedalRushManager.CanPlayEvent() && MedalRushManager.IsShowCurrentMedalPopup())
            await PopupManager.ShowAsync("MedalRushPopup", "animation");
        UpdateStarQuest();
        await OpenClearPopup(result);
    }

    void TellNormalResult(GameResult result)
    {
        int level = Level.index + 1, revivals = game.revivalCount - 1;
        string stage = MainPage.gameMode == GAME_MODE.NORMAL ? $"{level:0000}" : ModeName;
        Tell(
            () => AnalyticsHelper.LogEvent("revivalrate", level, RevivalPopup.showCount, revivals),
            () => LogResult(stage, result),
            () => AnalyticsHelper.LogEvent("medalrush", stage, result.Medals, revivals),
            () => MirraneHelper.UploadClientData("gamedata", -1));
        if (!result.IsClear) Tell(() => GoldenCupManager.SendLogLevelClear(WinInfo.FAIL));
        else
        {
            Tell(() => ConnectionStepLogHelper.SendClearLevel(level));
            if (MainPage.gameMode != GAME_MODE.EXTREMELEVEL) Tell(LeaderboardDataHelper.UploadPlayerData);
            if (!result.IsAlreadyClear) TellFirstClear(level);
        }
        TellEnd(result);
    }

    void TellFirstClear(int level)
    {
        if (GlobalNetworkChecker.IsReachable) Tell(() => TolvarRaceHelper.SubmitAsync().Forget());
        if (MainPage.gameMode == GAME_MODE.NORMAL) Tell(() => SendAppsFlyerLog(level));
    }

    static void SendAppsFlyerLog(int level)
    {
        if (attributedLevels.Contains(level)) AppsFlyerLogger.SendEvent($"af_level{level}_clear");
        if (!analysedLevels.Contains(level)) return;
        AppsFlyerLogger.SendEvent($"level_{level}_clear");
        AnalyticsHelper.LogEvent($"level_{level}_clear", ANALYTICS_TYPE.FIREBASE);
    }

    /// As in "Goldencup".
    static string ModeName => $"{MainPage.gameMode}"[..1] + $"{MainPage.gameMode}"[1..].ToLowerInvariant();

    void LogResult(string stage, GameResult result) => AnalyticsHelper.LogEvent("Result", stage, result.IsClear ? 1 : 0,
        Root.Data.gameData.record.currentBallName, "", result.IsClear ? game.scoreHandler.CurrentScore : 0);

    void TellEnd(GameResult result) =>
        Tell(FirebaseData.Send, () => PlayLogger.EndStageEvent(result.WinInfo, result.StarCount, Level));

    async Task OpenClearPopup(GameResult result)
    {
        var end = new LevelEnd(PlayedLevelIndex, result.IsClear, result.StarCount, result.IsAlreadyClear, Level.reward);
        if (HasReward(result)) HandleResultPopup(await ClearRewardPopup.Open(end));
        else CheckAd(MainPage.gameMode switch
        {
            GAME_MODE.GOLDENCUP => await PopupManager.ShowAsync("GoldenCupResultPopup", end),
            GAME_MODE.EXTREMELEVEL => await PopupManager.ShowAsync("ExtremeResultPopup", end),
            _ => await ResultPopup.Open(end),
        });
    }

    async Task ShowWeekendResultPopup(GameResult result)
    {
        CustomAdventureManager.SetResult(result.IsClear);
        TellEnd(result);
        CheckAd(await PopupManager.ShowAsync("AdventureEventResultPopup", new object[] { result.IsClear, result.StarCount }));
    }

    async Task ShowClassicModeResultPopup(GameResult result)
    {
        Tell(() => ClassicMode.Instance.SendLog(result.IsClear));
        ClassicMode.Instance.SetScore();
        Tell(() => PlayLogger.EndStageEvent(result.WinInfo, 0, Level));
        CheckAd(await PopupManager.ShowAsync("ClassicModeResultPopup", new object[] { result.IsClear, game.scoreHandler.classicCurrScore }));
    }

    async Task ShowEventResultPopup(GameResult result)
    {
        int level = Level.index + 1;
        Tell(() => LogResult($"{ModeName}_{level}", result));
        if (result.IsClear) Tell(() => MirraneHelper.UploadClientData("gamedata", -1));
        TellEnd(result);
        CheckAd(await PopupManager.ShowAsync("EventResultPopup",
            new object[] { result.StarCount, result.IsClear, level, result.WasClear, EventLevelPage.eventType }));
    }
}
