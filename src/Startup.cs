using QarthModule.TeamRef;

namespace Zephra;

/// <summary>Starts the game: in the window, or on the <see cref="Stage"/> of tests and tools.</summary>
public static class Startup
{
    /// <summary>Registers the sky and all features, without connecting to the services. For tests, tools and single screens.</summary>
    public static void Register()
    {
        World.Keep(Backdrop.Build());
        RegisterFeatures();
    }

    static void RegisterFeatures()
    {
        Paragraph.Picture = number => Sprites.Find(number == 0 ? "icon_ruby" : "icon_warning");
        App.BrowseFailed = Platform.OfferAddress;
        World.Keep(new("font") { new LocalizationFont() });
        World.Keep(new("Pool") { new Pool() });
        World.Keep(new("unsaved progress") { new UnsavedProgress() });
        World.Keep(new("back key") { new EscapeButtonHandler() });
        MassSounds.Register();
        Wallet.Register();
        WelcomeBackManager.Register();
        CheatPadManager.Register();
        InspectorGesture.Register();
        MachineCheats.Add();
        ConsentCheats.Add();
        HolidayCheats.Add();
        MedalRushCheats.Add();
        StarLeagueCheats.Add();
        GoldenCupCheats.Add();
        RaceCheats.Add();
        ShopCheats.Add();
        SeasonPassCheats.Add();
        Templates.Add(nameof(RubyItem), RubyItem.Build);
        PlayField.Register();
        Templates.Add(nameof(LevelRow), LevelRow.Build);
        Templates.Add(nameof(GoldenCupWidget), GoldenCupWidget.Build);
        LeaderboardDataHelper.Register();
        TolvarRaceHelper.Register();
        TeamManager.Register();
        Scenes.Add("Loading", LoadingHandler.Build);
        Scenes.Add("play", Director.Build);
    }

    /// <summary>Loads files that the start needs. Runs on another thread while the window is being opened.</summary>
    public static void Prepare()
    {
        _ = PlatformContext.ConfigurationTable;
        _ = DataSetManager.GetPostfix();
        _ = ConfigManager.Get("network", "url", "");
        _ = Sound.Has("lobby");
        _ = LocalizationHelper.Manager;
        _ = AdManager.shipped;
        _ = CoffreyInstance.catalogue;
        // Writes and encrypts a date, as this takes some milliseconds the first time. Otherwise the first request to the services would be
        // delayed.
        _ = new TextCipher(new('0', 16)).Encrypt(Json.Compact.Write(Clock.UtcNow.ToExactString()));
    }

    /// <summary>Starts the level editor. The only other page is the one on which levels are played.</summary>
    public static void StartEditor()
    {
        Register();
        new SceneObject("pages") { new PageParent(), new PopupParent(), new PlayPage().Owner }.SetParent(null);
        EditPage.Open();
    }

    public static void Start()
    {
        Begin();
        GoOn();
    }

    /// <summary>
    /// Shows the splash screen, after preparing only what it needs. <see cref="GoOn"/> starts everything else afterwards.
    /// </summary>
    public static void Begin()
    {
        Guard.Try(AccountRemover.CheckAccountDeletion);
        Debugger.DebuggerInitializer = new DebuggerInitializer();
        Root.SetPostfix(DataSetManager.GetPostfix());
        World.Keep(Backdrop.Build());
        Scenes.Add("splash", SplashHandler.Build);
        Scenes.Load("splash");
    }

    /// <summary>
    /// Called when the window has closed. Uploads the last changes to the cloud save, and waits at most two seconds for the upload.
    /// </summary>
    public static void End()
    {
        const double timeout = 2, frame = 0.01;
        if (Server.HomeName == "") return;
        var sent = MirraneHelper.SendLast();
        for (double waited = 0; waited < timeout && !sent.IsCompleted; waited += frame)
        {
            Loop.Frame(frame);
            Thread.Sleep(TimeSpan.FromSeconds(frame));
        }
        Preferences.Flush();
    }

    /// <summary>Registers all features, and connects to the services.</summary>
    public static void GoOn()
    {
        CrashlyticsInitializer.InitCrashlytics();
        AnalyticsHelper.AddSender(new AnalyticsMockSender());
        AnalyticsHelper.BindEvents();
        FirebaseInitializer.BeforeSceneLoad();
        PublisherTransfer.Init();
        BootTimeLogger.RegisterEvent();
        PerformanceInfoLogger.Initialize();
        Module.AddModuleContext(PlatformContext.Initialize);
        Module.AddModuleContext(AdManager.Initialize);
        Module.AddModuleContext(LocalPush.Initialize);
        Module.AddModuleContext(PlayTime.Start);
        Module.AddModuleContext(ActionEventManager.Initialize);
        Module.AddModuleContext(AppsFlyerManager.Initialize);
        ControlCenter.Register();
        CustomYulfenHelper.Register();
        FirebaseRanking.Register();
        SessionExpiredHelper.Register();
        LoadingHandler.SetKaironCallback();
        TeamDBController.Register();
        RegisterFeatures();
        GlobalNetworkChecker.SetCheckerWithHttpHead(ConfigManager.Get("network", "url", ""), 5, 2, 600);
        StoreUpdateChecker.InitializeAsync().Forget();
        KaironHelper.InitAsync().Forget();
        ServerTime.Instance.Begin();
    }
}
