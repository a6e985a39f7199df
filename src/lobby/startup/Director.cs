namespace Zephra;

/// <summary>Sets up the main scene and opens its first page.</summary>
public sealed class Director : Component
{
    /// <summary>The time without interstitial ads for new players.</summary>
    const double AdFreeSeconds = 600;

    static readonly Kept<bool> hasBegun = new("vondo_first_user") { StaysHere = true };

    static readonly Func<Component>[] screens =
    [
        () => new PlayPage(), () => new MainPage(), () => new GoldenCupPage(), () => new LevelPage(),
        () => new AdventureEventPage(), () => new EventLevelPage(), () => new MissionOverlay(),
    ];

    static readonly PerRun<int> interstitials = new();

    /// <summary>The player's stars in all main levels.</summary>
    public static int totalStarCount => Root.Data.pack.levelRecords.Sum(level => level.record.starCount);

    /// <summary>The number of interstitial ads shown in this run.</summary>
    public static int interstitialCount { get => interstitials.Value; set => interstitials.Value = value; }

    /// <summary>
    /// Whether the player is new: they have neither opened the first page on this computer nor cleared level 1 on another one.
    /// </summary>
    public static bool IsFirstRun
    {
        get => !hasBegun.Value && !Root.Data.pack.levelRecords[0].record.isClear;
        set => hasBegun.Value = !value;
    }

    /// <summary>Builds the scene over several frames, so that the loading bar goes on filling.</summary>
    public static async Task<SceneObject> Build()
    {
        var scene = new SceneObject("play") { new OverlayParent(), new PageParent(), new PopupParent(), new Director() };
        foreach (var screen in screens)
        {
            await After.FrameIfBusy();
            scene.Add(screen().Owner);
        }
        await After.FrameIfBusy();
        // This initialises many parts of the game, which would take too long in the lobby's first frame.
        scene.All<TabMainPageHome>().First().Refresh();
        foreach (var (itemName, count) in Pool.GetWarmUpInfosFromSetting())
            for (int made = 1; made <= count; made++)
            {
                await After.FrameIfBusy();
                Pool.WarmUpItem(itemName, made);
            }
        return scene;
    }

    protected override void OnEnabled() => PlayerState.Forgotten += OnOtherPlayer;
    protected override void OnDisabled() => PlayerState.Forgotten -= OnOtherPlayer;

    protected override void OnFirstFrame()
    {
        SetAd();
        OpenFirstPage();
        AnalyticsHelper.LogEvent("LoadCompleteTime", Clock.SinceStart, "OUT");
    }

    static void SetAd()
    {
        if (PurchaseManager.IsAdsFreeUser) AdManager.Stop();
        else AdManager.Run();
        if (IsFirstRun) AdManager.SkipInterstitial(AdFreeSeconds);
    }

    /// <summary>
    /// Starts features that need the player's data. Called before the scene is shown. If a feature fails, the others are started all the
    /// same.
    /// </summary>
    internal static async Task BeginFeatures()
    {
        Action[] features =
        [
            MissionPopup.ResetDailyMission, Root.Data.ResetTrialBall, BeginMedalRush, EventCalendar.Update,
            InitStarLeagueRanking, NameStage,
        ];
        foreach (var begin in features)
        {
            await After.FrameIfBusy();
            Guard.Try(begin);
        }
    }

    /// <summary>Ends the medal streak if the player has left a level by ending the program.</summary>
    static void BeginMedalRush()
    {
        if (!MedalRushManager.CheckLevelClear()) MedalRushManager.ResetMedalCount();
    }

    /// <summary>If the player takes part in the star league, loads their group.</summary>
    public static void InitStarLeagueRanking()
    {
        if (StarLeagueManager.IsEnterRanking) FirebaseRanking.CheckRanking().Forget();
    }

    /// <summary>Sets the level that the logs name until the player chooses one.</summary>
    static void NameStage()
    {
        if (CoffreyStage.StageName == "")
            CoffreyStage.SetStageName(CommonFunc.GetStageNameByLevel(Root.Data.PlayersLevel, GameMode.Current));
    }

    /// <summary>Opens the first page, which takes the loading screen's place at once. All later pages fade in.</summary>
    static void OpenFirstPage()
    {
        PageManager.Transition = new FadeTransition();
        if (IsFirstRun)
        {
            IsFirstRun = false;
            UpdatePopup.SetSeen(); // a new player doesn't have to be told what is new
            PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[0], GAME_MODE.NORMAL));
        }
        else PageManager.ChangeImmediate(GoldenCupManager.IsWelcome ? nameof(GoldenCupPage) : nameof(MainPage));
    }

    static void OnOtherPlayer() => Introduce().Forget();

    /// <summary>Loads the player's contests and gifts, and sends the player's progress to the leaderboards.</summary>
    static async Task Introduce()
    {
        int player = PlayerState.Version;
        await After.Frame();
        if (player != PlayerState.Version) return;
        InitStarLeagueRanking();
        await Task.WhenAll(GoldenCupManager.Init(), TolvarRaceHelper.GetTolvarRaceDataAsync(), CustomYulfenHelper.Load());
        LeaderboardDataHelper.UploadPlayerData();
    }
}
