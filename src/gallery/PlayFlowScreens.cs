/*
 * Builds gallery entries for the ready, result, quit and revival popups and for the play page by
 * putting the game into a chosen state and then opening the real screen. An entry's callback runs
 * when it is built on a stage and typically sets shared state such as the record, wallet or server
 * time first, then opens the popup, then taps and waits. Quit and Revival hand their steps to
 * Page, so their popups open over a level that already accepts input. Several entries change some
 * state and then build a simpler entry, found by its name.
 */
namespace Zephra;

/// <summary>Gallery screens of the play page and the popups around a level.</summary>
static class PlayFlowScreens
{
    public static readonly GalleryScreen[] All =
    [
        Ready("ready", 24, medals: 2),
        Ready("ready-hard", 28),
        GalleryScreen.Popup("ready-easter", () => ReadyPopup.Open(Root.Data.easter[2], GAME_MODE.EASTER)),
        new("ready-extreme", stage =>
        {
            Gallery.Popup(stage, () => ReadyPopup.Open(Root.Data.extreme[0], GAME_MODE.EXTREMELEVEL));
            stage.Seconds(1.5);
        }),
        new("ready-tutorial", stage =>
        {
            Root.Data.gameData.record.currentLevelIndex = 19;
            Gallery.Popup(stage, () => ReadyPopup.Open(Root.Data.pack[19], GAME_MODE.NORMAL), 2);
        }),
        Ready("ready-locked", 7, tapped: "flameball"),
        new("ready-advice", stage =>
        {
            // FailRush takes the level's index, so 23 belongs to level 24, which the entry "ready"
            // opens. The failures have to be counted before that entry is built, since building it
            // opens the popup.
            FailRush.Init(23, GAME_MODE.NORMAL);
            for (int i = 0; i < 3; i++) FailRush.IncreaseFailCount();
            Gallery.Find("ready")!.Build(stage);
        }),
        new("ready-hint", stage =>
        {
            Gallery.Find("ready")!.Build(stage);
            ItemScreens.Rest(stage, "trioball");
        }),
        Ready("ready-ghosts", 71, tapped: "removeghost"),
        Page("page", 24),
        new("page-ball", stage =>
        {
            // Building "page" returns after the level has started and a further second has passed,
            // so the balls must be given beforehand.
            DailyScreens.GiveBalls();
            Gallery.Find("page")!.Build(stage);
        }),
        new("page-every-ball", stage =>
        {
            foreach (var ball in Root.Data.starQuest.quests) ball.record.isGet = true;
            Gallery.Find("page")!.Build(stage);
        }),
        Page("page-hard", 28),
        Page("page-goldencup", 24, GAME_MODE.GOLDENCUP),
        Page("pause", 24, show: stage => stage.Tap("btnPause")),
        Page("pause-silent", 24, show: stage =>
        {
            KzSoundHelper.IsOn = false;
            stage.Tap("btnPause");
        }),
        Page("pause-extreme", 1, GAME_MODE.EXTREMELEVEL, stage => stage.Tap("btnPause")),
        GalleryScreen.Popup("how-to-play", HowToPlayPopup.Open),
        Quit("quit", QuitPopup.Level),
        Quit("quit-restart", QuitPopup.Restart),
        Quit("quit-game", QuitPopup.Game),
        Quit("quit-medal", QuitPopup.Level, medals: 2),
        Quit("quit-extreme", QuitPopup.Level, GAME_MODE.EXTREMELEVEL),
        Quit("quit-weekend", QuitPopup.Level, GAME_MODE.WEEKEND),
        Quit("quit-goldencup", QuitPopup.Level, GAME_MODE.GOLDENCUP),
        Revival("revival", 1),
        Revival("revival-free", 1, isFree: true),
        Revival("revival-third", 3),
        Revival("revival-pass", 1, season: 120),
        Revival("revival-pass-fireworks", 1, season: 30),
        Revival("revival-pass-halloween", 1, season: 37),
        Revival("revival-medal", 1, season: 120, medals: 2),
        Revival("revival-badges", 1, season: 120, show: stage => stage.Tap("btnClose")),
        Page("revival-extreme", 3, GAME_MODE.EXTREMELEVEL, stage =>
        {
            // The popup's task is not awaited, so the callback can go on to tap the popup's own
            // button while it is open.
            RevivalPopup.Open(1).Forget();
            stage.Seconds(0.5);
            stage.Tap("btnClose");
        }),
        Revival("revival-lines", 1, show: stage =>
        {
            // The ads are started first and the button is tapped once a video is reported as
            // available, because loading takes no fixed time. The 20 seconds then run from the
            // tap.
            AdManager.Initialize();
            stage.Until(AdManager.IsPossibleToShowVideo);
            stage.Tap("btnVideo");
            stage.Seconds(20);
        }),
        Result("result-stars", cleared: 33, new(32, true, 3), medals: 3, seconds: 1.6),
        Result("result", cleared: 33, new(32, true, 3), medals: 3, rank: 4),
        new("result-christmas", stage =>
        {
            ServerTime.Instance.Set(EventScreens.Christmas);
            Gallery.Popup(stage, () => ResultPopup.Open(new LevelEnd(2, true, 3)), 3);
        }),
        Result("result-early", cleared: 3, new(2, true, 3)),
        Result("result-two-stars", cleared: 34, new(13, true, 2, IsAlreadyClear: true)),
        Result("result-end", cleared: 120, new(13, true, 3, IsAlreadyClear: true)),
        Result("result-hard", cleared: 28, new(27, true, 3)),
        Result("result-no-rank", cleared: 40, new(13, true, 3, IsAlreadyClear: true), rank: 0),
        Result("fail", cleared: 27, new(27, false, 0), rank: 5, coins: 64),
        new("clear-reward", stage => Gallery.Popup(stage, () => ClearRewardPopup.Open(new LevelEnd(9, true, 3, Reward: 40)), 3)),
    ];

    /// <summary>
    /// Levels count from 1 here, while the record, the pack and the bundle manager take an index
    /// from 0: level 24 becomes index 23 in all three. Zero medals leave the rush untouched, and an
    /// empty name means that nothing is tapped.
    /// </summary>
    static GalleryScreen Ready(string name, int level, int medals = 0, string tapped = "") => new(name, stage =>
    {
        Root.Data.gameData.record.currentLevelIndex = level - 1;
        if (medals > 0) ContestScreens.BeginRush(medals);
        Wallet.LoadFromJson("""["coin", 1250, "flameball", 2]""");
        HardLevelBundleManager.SetShown(level - 1); // otherwise a bundle would be offered first
        Gallery.Popup(stage, () => ReadyPopup.Open(Root.Data.pack[level - 1], GAME_MODE.NORMAL));
        if (tapped != "") stage.Tap(tapped);
        stage.Seconds(0.3);
    });

    /// <summary>
    /// The cleared count goes into the record unchanged, while LevelEnd holds the index of the
    /// level just played. A first win of index 32 therefore goes with 33, a replay of index 13 with
    /// a higher count such as 34, and a failure at index 27 with 27, as the player has not moved
    /// on.
    /// </summary>
    static GalleryScreen Result(string name, int cleared, LevelEnd level, int medals = 0, int? rank = null, int coins = 1250,
        double seconds = 3.5) => new(name, stage =>
    {
        Wallet.LoadFromJson($"""["coin", {coins}]""");
        Root.Data.gameData.record.currentLevelIndex = cleared;
        if (medals > 0) ContestScreens.BeginRush(medals);
        // Null skips the league, but a rank of 0 still begins one, which is how "result-no-rank"
        // differs from the entries that leave the rank out.
        if (rank is { } place) ContestScreens.BeginLeague(place);
        PiggyBankManager.SetIntroduced();
        StarLeagueManager.SetPopupIndex(); // otherwise the star league might be announced, too
        Gallery.Popup(stage, () => ResultPopup.Open(level), seconds);
    });

    /// <summary>Opens a level on its page, and waits until the player may shoot. Levels count from 1.</summary>
    public static GalleryScreen Page(string name, int level, GAME_MODE mode = GAME_MODE.NORMAL, Action<Stage>? show = null) =>
        new(name, stage =>
    {
        // PageManager.Change gets just the page's name, so the scene with the page has to be there
        // before the call.
        new SceneObject("scene") { new PageParent(), new PlayPage().Owner }.SetParent(null);
        // Extreme levels have a list of their own; other modes, such as the golden cup and the
        // weekend, take their level from the normal pack.
        var pack = mode == GAME_MODE.EXTREMELEVEL ? Root.Data.extreme : Root.Data.pack;
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(pack[level - 1], mode));
        stage.Seconds(0.1);
        stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        // The extra step runs while the level waits for a shot. The second after it gives whatever
        // it opened time to appear, so callers need no wait of their own for that.
        show?.Invoke(stage);
        stage.Seconds(1);
    });

    static GalleryScreen Quit(string name, string what, GAME_MODE mode = GAME_MODE.NORMAL, int medals = 0) =>
        Page(name, 5, mode, _ =>
    {
        // Called for zero medals too, unlike in Ready and Result, which skip the rush in that
        // case.
        ContestScreens.BeginRush(medals);
        QuitPopup.Open(what).Forget();
    });

    static GalleryScreen Revival(string name, int count, bool isFree = false, int season = 0, int medals = 0,
        Action<Stage>? show = null) => Page(name, 28, show: stage =>
    {
        // Page does not write the record, so it is set here: 27 is the index of level 28 on the
        // page. With a season the record moves to the level that opens the season pass, though the
        // page still shows level 28.
        Root.Data.gameData.record.currentLevelIndex = season > 0 ? Opening.SeasonPass.Level : 27;
        // One day after its start the season is running. A season number without an entry fails
        // here with a null reference.
        if (season > 0) ServerTime.Instance.Set(SeasonInfoManager.GetSeasonInfo(season)!.StartTime.AddDays(1).ToUniversalTime());
        Wallet.LoadFromJson("""["coin", 1250]""");
        // The stored flag is the reverse of the parameter: a free revival can be offered as long
        // as none has been had.
        RevivalPopup.hadFree.Value = !isFree;
        if (medals > 0) ContestScreens.BeginRush(medals);
        // The assignment stores the count in the running game and passes the same value to the
        // popup, so the two cannot differ.
        RevivalPopup.Open(GameManager.Instance.Play.revivalCount = count).Forget();
        stage.Seconds(0.5);
        show?.Invoke(stage);
    });
}
