namespace Zephra;

/// <summary>
/// The end of a level. The player's progress is saved first, then the logs are sent, and then the result is shown. If a developer jumps to
/// another time or level meanwhile, all popups close and the page is destroyed: nothing more may follow then.
/// </summary>
public sealed partial class PlayPage
{
    const int RevivalLines = 3;

    /// <summary>
    /// The attribution service finds out which ads bring players who stay. It's told of the first clear of the main levels with these
    /// numbers.
    /// </summary>
    static readonly int[] attributedLevels = [1, 69, 100, 160, 200];

    /// <summary>The numbers of the main levels whose first clear is reported to the attribution service and to Firebase.</summary>
    static readonly int[] analysedLevels = [10, 20, 45];

    public void OnGameResult(bool isClear, int starCount)
    {
        var result = new GameResult(Level, PlayedLevelIndex, isClear, starCount);
        if (mode.IsWatched) PlayRecordManager.SendLog(new CustomSolverResult(result, game));
        if (!mode.IsForReal)
        {
            EndRehearsal(result).Forget();
            return;
        }
        bool isWon = isClear && !mode.IsEndless;
        if (isWon) LevelClear.Record(result);
        else if (isClear) mode.RecordClear(result); // an endless mode's new best score, which counts even if the player goes on
        Guard.Try(() => PlayLogger.SendLevelQuality(isClear, Level));
        Guard.Try(() => PlayLogger.SendLevelInfo(isClear, Level));
        if (isWon && result.IsOfPack) Guard.Try(() => ActionEventManager.AddValue("AEO_LEVEL", 1));
        if (isWon) ShowResultPopup(result).Forget();
        else ShowRevivalPopup(result).Forget();
    }

    async Task EndRehearsal(GameResult result) => HandleResultPopup(await mode.ShowResult(result));

    // ---- Another chance ----

    async Task ShowRevivalPopup(GameResult result)
    {
        Guard.Try(() => PlayLogger.SendNarrowness(WinInfo.FAIL, Level));
        coinBar.Owner.Active = false; // the popup has a larger counter there
        var revival = mode.IsOn ? await RevivalPopup.Open(game.Play.revivalCount) : RevivalResult.NotUse;
        if (IsDestroyed) return;
        coinBar.Owner.Active = true;
        Guard.Try(() => PlayLogger.RevivalLogEvent(revival, Level));
        if (revival == RevivalResult.NotUse)
        {
            await ShowResultPopup(result);
            return;
        }
        Guard.Try(() => PlayLogger.ContinueUseLog(revival, Level));
        var play = game.Play;
        play.isRevivalUsed = true;
        game.Revival(revival == RevivalResult.VideoUse ? play.watchVideoCount : RevivalLines, play.revivalCount > 1, play.revivalCount > 2);
        if (revival != RevivalResult.FreeUse) play.revivalCount++;
    }

    // ---- The result ----

    async Task ShowResultPopup(GameResult result)
    {
        isOver = true;
        Root.Data.ResetTrialBall();
        if (!result.IsClear)
        {
            mode.OnGivenUp();
            if (mode.IsContentMode) FailRush.IncreaseFailCount();
        }
        await After.FrameIfBusy(); // saving the clear has taken time in this frame
        LogLevelEnd(result);
        if (mode.IsContentMode && MedalRushManager.CanPlayEvent() && MedalRushManager.IsShowCurrentMedalPopup())
            await MedalRushPopup.Open(isWon: true);
        if (IsDestroyed) return;
        UpdateStarQuest();
        string? choice = await mode.ShowResult(result);
        if (IsDestroyed) return;
        if (result.HasReward) HandleResultPopup(choice);
        else CheckAd(choice);
    }

    void LogLevelEnd(GameResult result)
    {
        string? stage = mode.GetResultName(result.LevelNumber);
        if (mode.IsContentMode) LogContentResult(result, stage!);
        else if (stage != null) Guard.Try(() => LogResult(stage, result));
        if (!mode.IsEndless) Guard.Try(FirebaseData.Send);
        Guard.Try(() => PlayLogger.EndStageEvent(result.WinInfo, result.StarCount, Level));
    }

    void LogContentResult(GameResult result, string stage)
    {
        int level = result.LevelNumber, revivals = game.Play.revivalCount - 1;
        Guard.Try(() => AnalyticsHelper.LogEvent("revivalrate", level, RevivalPopup.showCount, revivals));
        Guard.Try(() => LogResult(stage, result));
        Guard.Try(() => AnalyticsHelper.LogEvent("medalrush", stage, result.Medals, revivals));
        if (!result.IsClear) Guard.Try(() => GoldenCupManager.SendLogLevelClear(WinInfo.FAIL));
        else
        {
            Guard.Try(() => ConnectionStepLogHelper.SendClearLevel(level));
            if (mode.IsMain && !result.WasClear) Guard.Try(() => SendAppsFlyerLog(level));
        }
    }

    static void SendAppsFlyerLog(int level)
    {
        if (attributedLevels.Contains(level)) AppsFlyerLogger.SendEvent($"af_level{level}_clear");
        if (!analysedLevels.Contains(level)) return;
        AppsFlyerLogger.SendEvent($"level_{level}_clear");
        AnalyticsHelper.LogEvent($"level_{level}_clear", ANALYTICS_TYPE.FIREBASE);
    }

    void LogResult(string stage, GameResult result) => AnalyticsHelper.LogEvent("Result", stage, result.IsClear ? 1 : 0,
        Root.Data.gameData.record.currentBallName, "", result.IsClear ? game.scoreHandler.CurrentScore : 0);
}
