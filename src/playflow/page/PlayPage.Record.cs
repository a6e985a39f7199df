namespace Zephra;

/// What the player keeps of a clear.
public sealed partial class PlayPage
{
    /// Written in one step: no crash leaves a clear without its coins.
    void RecordClear(GameResult result) => IHandler.Call(() => Preferences.Together(() =>
    {
        var mode = MainPage.gameMode;
        if (mode == GAME_MODE.WEEKEND || !IsOfPack) return;
        if (CanParticipateContentGameMode) CollectStars(result.StarCount);
        if (mode == GAME_MODE.GOLDENCUP) RecordRound();
        else RecordLevelClear();
        if (mode == GAME_MODE.NORMAL) MovePlayerOn(Level.index + 1);
        if (HasReward(result)) ClearRewardPopup.GetReward(Level.reward);
        if (!CanParticipateContentGameMode) return;
        MedalRushManager.EndLevel();
        if (result.IsAlreadyClear) return;
        MedalRushManager.IncreaseMedalCount();
        LevelRoot.SaveLastPlayedLevel(PlayedLevelIndex + 1);
        PremiumPassManager.ProcessAfterGameClear(PlayedLevelIndex, Level);
    }));

    /// Levels that the editor tries out aren't, and leave nothing behind.
    bool IsOfPack => Level.key != "";

    bool HasReward(GameResult result) =>
        MainPage.gameMode == GAME_MODE.NORMAL && IsOfPack && result is { IsClear: true, IsAlreadyClear: false } && Level.reward > 0;

    void RecordLevelClear()
    {
        var header = pack!.levelRecords[Level.index];
        Level.record.isClear = header.record.isClear = true;
        Level.SaveContext();
        header.SaveContext();
        LevelRoot.CheatClearPrevLevels(Level);
    }

    static void RecordRound()
    {
        // It names the round, which the clear ends.
        Tell(() => GoldenCupManager.SendLogLevelClear(WinInfo.WIN));
        GoldenCupManager.LevelClear();
    }

    /// A replay doesn't.
    static void MovePlayerOn(int levelIndex)
    {
        var data = Root.Data.gameData;
        if (data.record.currentLevelIndex >= levelIndex) return;
        data.record.currentLevelIndex = levelIndex;
        data.record.coinAddBlockIndex.Clear();
        data.SaveContext();
        ExtremeLevelManager.CurrentNormalLevel = levelIndex;
    }

    /// Of a main level only those count that it has never brought before.
    void CollectStars(int starCount)
    {
        bool isMain = MainPage.gameMode == GAME_MODE.NORMAL;
        int won = isMain ? starCount - Level.record.starCount : starCount;
        if (PiggyBankManager.CanShow) PiggyBankManager.PiggyStarCount = Math.Clamp(won, 0, 3);
        if (won <= 0) return;
        if (StarLeagueManager.IsEnterRanking && !StarLeagueManager.IsFinished) UpdateStarLeagueScore(won);
        if (MainPage.gameMode == GAME_MODE.GOLDENCUP) return;
        Level.record.starCount = pack!.levelRecords[Level.index].record.starCount = starCount;
        if (isMain) Director.totalStarCount += won;
    }

    static void UpdateStarLeagueScore(int won)
    {
        var data = Root.Data.gameData;
        data.record.getStarCount += won;
        data.SaveContext();
        Tell(() => FirebaseRanking.WriteScore(data.record.getStarCount));
    }
}
