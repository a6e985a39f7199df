/*
 * Shows the level map, the choice of modes, the offers of help, and the results of extreme and
 * endless games. The factories write progress, records and coins straight into the shared data,
 * and then open the page or popup that reads them. `Classic` goes furthest: it builds a level as
 * it would stand after many volleys and plays it up to the point of aiming.
 */
namespace Zephra;

/// <summary>Gallery screens of the level map, the modes and extreme levels.</summary>
static class LevelScreens
{
    public static readonly GalleryScreen[] All =
    [
        Map("map", cleared: 23),
        Map("map-far", cleared: 118),
        Map("map-away", cleared: 60, stage => stage.Drag(new(0, -2), new(0, 4))),
        new("modes", stage =>
        {
            Wallet.LoadFromJson("""["coin", 1250]""");
            ClassicMode.bestScore.Value = 148;
            new SceneObject("scene") { new PageParent(), new MainPage().Owner }.SetParent(null);
            PageManager.Change(nameof(MainPage), "mode");
            stage.Seconds(1.5);
        }),
        Extreme("extreme", isClear: true, seconds: 1.9),
        Extreme("extreme-reward", isClear: true, seconds: 6),
        Extreme("extreme-lost", isClear: false, seconds: 1.5),
        new("missionoverlay", stage =>
        {
            // The overlay is placed in the world before the popup opens, but is shown only after
            // the popup has run for 3 seconds, so that it lies over a finished result.
            new SceneObject("scene") { new OverlayParent(), new MissionOverlay().Owner }.SetParent(null);
            Wallet.LoadFromJson("""["coin", 1250]""");
            ContestScreens.BeginRush(3);
            Gallery.Popup(stage, () => ResultPopup.Open(new(23, true, 3)), 3);
            OverlayManager.Show(nameof(MissionOverlay));
            stage.Seconds(0.8);
        }),
        Help("help", losses: 2),
        Help("help-laser", losses: 3),
        GalleryScreen.Popup("help-rate", RatePopup.Open),
        GalleryScreen.Popup("help-thanks", ThankyouPopup.Open),
        GalleryScreen.Popup("help-fun", HavingFunPopup.Open),
        GalleryScreen.Popup("help-feedback", FeedbackPopup.Open),
        Classic("classic", turn: 87),
        Classic("classic-record", turn: 149),
        ClassicResult("classicresult", isNewRecord: true, 163, best: 163),
        ClassicResult("classicresult-close", isNewRecord: false, 141, best: 148),
        ClassicResult("classicresult-far", isNewRecord: false, 52, best: 148),
    ];

    /// <summary>Shows the offer of help after this number of losses in a row.</summary>
    static GalleryScreen Help(string name, int losses) => PlayFlowScreens.Page(name, 24, show: stage =>
    {
        for (int i = 0; i < losses; i++) FailRush.IncreaseFailCount();
        PlayVideoRewardPopup.Open().Forget();
        stage.Seconds(0.5);
        // The count of losses is shared by the whole game, so it is started afresh here and
        // doesn't reach the next screen.
        FailRush.Init(0, GAME_MODE.NORMAL);
    });

    static GalleryScreen Extreme(string name, bool isClear, double seconds) => new(name, stage =>
    {
        LevelInProgress.Begin(GAME_MODE.EXTREMELEVEL);
        Wallet.LoadFromJson("""["coin", 1250]""");
        if (isClear) ContestScreens.BeginRush(4);
        ContestScreens.BeginLeague(rank: 3);
        PiggyBankManager.SetIntroduced();
        Gallery.Popup(stage, () => ExtremeResultPopup.Open(new(2, isClear, isClear ? 3 : 0)), seconds);
    });

    /// <summary>Shows an endless game after this number of volleys. The record is 148.</summary>
    static GalleryScreen Classic(string name, int turn) => new(name, stage =>
    {
        ClassicMode.bestScore.Value = 148;
        Wallet.LoadFromJson("""["coin", 1250]""");
        // Level and rows are both made from the turn, and not from the clock or an earlier screen.
        var rows = new ClassicRows(new(turn));
        var level = ClassicMode.Instance.GenerateLevelData(new(turn));
        // Keeps the lowest 4 rows of tiles, drops the 10 after them, and appends 10 rows for the
        // latest turns instead: 78 to 87 for turn 87. The level must have at least 14 rows, or
        // `RemoveRange` throws.
        level.tiles.RemoveRange(4 * ClassicRows.Width, 10 * ClassicRows.Width);
        for (int row = turn - 9; row <= turn; row++) level.tiles.AddRange(rows.Next(row));
        // Two balls for every three turns, rounded down: 58 for turn 87, and 99 for turn 149.
        level.ballCount = turn * 2 / 3;
        new SceneObject("scene") { new PageParent(), new PlayPage().Owner }.SetParent(null);
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(level, GAME_MODE.CLASSIC));
        // Gives the page time to start the game, so that `Instance` on the next line is the game
        // of this page.
        stage.Seconds(0.1);
        var game = GameManager.Instance;
        stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        // Waits for the game to accept input before it sets the score. Turn 149 is one above the
        // record of 148, and 87 is well below it.
        game.scoreHandler.UpdateScoreAfterTurnEnd(turn);
        stage.Drag(new(0, -1), new(1.5f, 1), release: false);
        stage.Seconds(0.5);
    });

    static GalleryScreen ClassicResult(string name, bool isNewRecord, int score, int best) => new(name, stage =>
    {
        // A new record is already stored when its popup opens, which is why "classicresult" passes
        // 163 as both score and best.
        ClassicMode.bestScore.Value = best;
        Gallery.Popup(stage, () => ClassicModeResultPopup.Open(isNewRecord, score), 2);
    });

    static GalleryScreen Map(string name, int cleared, Action<Stage>? show = null) => new(name, stage =>
    {
        Root.Data.gameData.record.currentLevelIndex = cleared;
        // Mixes the stars in a fixed pattern, so that the map looks the same each time. The test
        // for one star comes first: index 26 fits both and gets 1, index 2 gets 2, and index 3
        // gets 3. The pack must have at least `cleared` levels.
        for (int i = 0; i < cleared; i++) Root.Data.pack.levelRecords[i].record.starCount = i % 7 == 5 ? 1 : i % 4 == 2 ? 2 : 3;
        Wallet.LoadFromJson("""["coin", 1250]""");
        new SceneObject("scene") { new PageParent(), new LevelPage().Owner }.SetParent(null);
        PageManager.Change(nameof(LevelPage));
        stage.Seconds(0.5);
        show?.Invoke(stage);
        stage.Seconds(1);
    });
}
