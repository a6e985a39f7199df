/*
 * Shows the game from the splash through loading to the lobby, its tabs, settings and update
 * popups. Most screens go through `Lobby`, which silences the popups of a first visit, sets the
 * progress, and then taps or drags as a player would. Other gallery classes look up screens such
 * as "lobby-ranking" by name, so a renamed one has to be changed there too.
 */
namespace Zephra;

/// <summary>Gallery screens of the start, the lobby and its settings.</summary>
static class LobbyScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("splash", stage =>
        {
            SplashHandler.Build().SetParent(null);
            stage.Frames(2);
        }),
        new("loading", stage =>
        {
            Platform.IsTOSAgreed = true;
            LoadingHandler.Build().SetParent(null);
            stage.Seconds(0.3);
        }),
        Lobby("lobby", cleared: 23),
        Lobby("lobby-hard", cleared: 27),
        Lobby("lobby-busy", cleared: 23, page: () => new BusyLobby()),
        Lobby("lobby-full-bank", cleared: 60, show: stage =>
        {
            // Runs when the lobby has already been standing for a second, so the bank fills up in
            // front of the player.
            PiggyBankManager.SetCoin(PiggyBankManager.MaxCoin);
            stage.Seconds(1.2);
        }),
        Lobby("lobby-mission", cleared: 50, show: stage =>
        {
            MissionPopup.IsExplained = true;
            stage.Seconds(1.2);
        }),
        Lobby("lobby-ranking", tab: "Rank"),
        Lobby("lobby-team", cleared: 23, tab: "Team"),
        Lobby("lobby-team-closed", cleared: 4, tab: "Team"),
        Lobby("lobby-swipe", show: stage => stage.Drag(new(2, 0), new(-0.5f, 0), release: false)),
        Lobby("lobby-shop", show: stage => stage.Tap("CoinBar")),
        Lobby("lobby-cup-shop", page: () => new GoldenCupPage(), show: stage => stage.Tap("CoinBar")),
        Lobby("lobby-card", cleared: 23, show: stage => stage.Tap("btnPlay")),
        GalleryScreen.Popup("update", () => UpdatePopup.Open()),
        GalleryScreen.Popup("update-event", () => UpdatePopup.Open(EVENT_TYPE.EASTER)),
        GalleryScreen.Popup("loading-incomplete", LoadingHandler.SayIncomplete),
        NewVersion("update-version", UpdatePriority.Recommended, "Twelve new balls, and the game\nstarts twice as fast."),
        NewVersion("update-needed", UpdatePriority.MustImmediately, "This one can’t reach the rankings\nand teams any more."),
        Settings("settings", "en-US"),
        Settings("settings-all", "de-DE", isPlayer: true),
        Settings("settings-language", "de-DE", show: stage => stage.Tap("language")),
    ];

    static GalleryScreen NewVersion(string name, UpdatePriority priority, string message) => GalleryScreen.Popup(name, () =>
    {
        // The popup takes no arguments, so the suggestion is stored in the checker before it
        // opens.
        StoreUpdateChecker.VersionSuggestion = new("1.4", 0, (int)priority, message);
        return StoreUpdatePopup.Open();
    });

    /// <summary>
    /// Steps follow in a fixed order: the page gets a second to settle, then the tab is tapped,
    /// then `show` runs, and a last second lets the result come to rest. `page` is a function, so
    /// that each build gets a new page, made after the data is set.
    /// </summary>
    public static GalleryScreen Lobby(string name, int cleared = 0, string? tab = null, Action<Stage>? show = null,
        Func<MainPage>? page = null) => new(name, stage =>
    {
        // Marks the update news, the ball offer, the team tutorial and the daily reward as done
        // with, so that none of them covers the lobby.
        UpdatePopup.SetSeen();
        BallSkinBundlePopup.isSeen.Value = TeamManager.HasShownTutorial = true;
        Daily7RewardManager.IsResting = true;
        Root.Data.gameData.record.currentLevelIndex = cleared;
        Wallet.LoadFromJson("""["coin", 1250]""");
        var lobby = page?.Invoke() ?? new MainPage();
        new SceneObject("scene") { new PageParent(), lobby.Owner }.SetParent(null);
        // Asks the page for its name, since `page` may give another kind than `MainPage`, as
        // "lobby-cup-shop" does.
        PageManager.Change(lobby.GetName());
        stage.Seconds(1);
        if (tab != null) stage.Tap(tab);
        show?.Invoke(stage);
        stage.Seconds(1);
    });

    /// <summary>
    /// Shows the settings. In Germany they include the ad settings. With `isPlayer`, the player already has a name and an account.
    /// </summary>
    static GalleryScreen Settings(string name, string locale, bool isPlayer = false, Action<Stage>? show = null) => new(name, stage =>
    {
        // The locale belongs to the whole app. It is put back at the end, after the last step that
        // draws, so that the next screen isn't in German.
        string home = App.Locale;
        App.Locale = locale;
        // Signs out first, so that an account from an earlier screen doesn't show up in the
        // settings of a new player.
        KaironHelper.Forget();
        if (isPlayer)
        {
            AccountScreens.BePlayer();
            Credentials.Write("KAIRON_LOGIN_INFO", new KaironHelper.LoginInfo("5f2c90ab41d7", ""));
        }
        Gallery.Popup(stage, LevelSettingPopup.Open);
        show?.Invoke(stage);
        stage.Seconds(0.5);
        App.Locale = home;
    });
}
