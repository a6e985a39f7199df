namespace Zephra;

/// What becomes of a result: first the player keeps what he has earned, then everybody else hears of it, then he sees it.
public sealed partial class PlayPage
{
    public void OnGameResult(bool isClear, int starCount) => ShowNormalResultPopup(isClear, starCount).Forget();

    async Task ShowNormalResultPopup(bool isClear, int starCount)
    {
        bool isAlreadyClear = MainPage.gameMode == GAME_MODE.NORMAL && Level.record.isClear;
        if (isClear) Preferences.Together(() => RecordLevelClear(isAlreadyClear, starCount));
        await OpenClearPopup(isClear, isAlreadyClear, starCount);
    }

    // ---- What the player keeps. Written in one step, so that no crash leaves a clear without its coins ----

    void RecordLevelClear(bool isAlreadyClear, int starCount)
    {
        var header = pack!.levelRecords[Level.index];
        CollectStars(header, starCount);
        Level.record.isClear = header.record.isClear = true;
        Level.SaveContext();
        header.SaveContext();
        if (MainPage.gameMode != GAME_MODE.NORMAL) return;
        MovePlayerOn(Level.index + 1);
        if (!isAlreadyClear && Level.reward > 0) ClearRewardPopup.GetReward(Level.reward);
    }

    /// Replays don't.
    static void MovePlayerOn(int levelIndex)
    {
        var data = Root.Data.gameData;
        if (data.record.currentLevelIndex >= levelIndex) return;
        data.record.currentLevelIndex = levelIndex;
        data.record.coinAddBlockIndex.Clear();
        data.SaveContext();
        ExtremeLevelManager.CurrentNormalLevel = levelIndex;
    }

    /// Only more stars than ever before count.
    void CollectStars(LevelRecordData header, int starCount)
    {
        int more = starCount - Level.record.starCount;
        if (more <= 0) return;
        Level.record.starCount = header.record.starCount = starCount;
        Director.totalStarCount += more;
    }

    // ---- What he sees ----

    async Task OpenClearPopup(bool isClear, bool isAlreadyClear, int starCount)
    {
        if (isClear && !isAlreadyClear && Level.reward > 0)
        {
            var reward = new ClearRewardPopup.Param(starCount, PlayedLevelIndex, Level.reward);
            HandleResultPopup(await PopupManager.ShowAsync(nameof(ClearRewardPopup), reward));
            return;
        }
        var result = new ResultPopup.Param(starCount, isClear, PlayedLevelIndex, isAlreadyClear);
        HandleResultPopup(await PopupManager.ShowAsync(nameof(ResultPopup), result));
    }
}
