namespace Zephra;

/// <summary>
/// The page that levels are played on, one after another. Here it starts them. Its other files say what stands around the board, what the
/// player keeps of a clear, what follows a level's end, which one is next, and how he stops.
/// </summary>
public sealed partial class PlayPage : PageHandler
{
    /// <summary>A level, how it's played, and the mode of the screen that the player comes from.</summary>
    public sealed record PlayPageParam(LevelData levelData, GAME_MODE gameModeToPlay, GAME_MODE fromPage)
    {
        public PlayPageParam(LevelData levelData, GAME_MODE gameModeToPlay) : this(levelData, gameModeToPlay, MainPage.gameMode) { }
    }

    readonly GameManager game;
    readonly CoinBar coinBar;
    readonly StarQuestButton starQuestBtn;

    LevelData? currentLevelData;

    GAME_MODE fromPage;

    public PlayPage()
    {
        var field = PlayField.Build();
        game = field.Get<GameManager>()!;
        coinBar = new(game.hud.Coins);
        coinBar.Owner.Add(new Button(_ => OnClickStore()));
        starQuestBtn = new(game.hud.Owner, 490, 92, () => OnClickStarQuest().Forget());
        game.hud.Pause.Tapped = _ => OnClickPuase();
        BuildCheatButtons();
        new SceneObject(nameof(PlayPage)) { field }.Add(this);
    }

    /// <summary>Whether the mode takes part in gifts, streaks and offers.</summary>
    public static bool CanParticipateContentGameMode => GameMode.Current.IsContentMode;

    /// <summary>Where every way out leads.</summary>
    string FromPageName => GameMode.Of(fromPage).HomePage;

    LevelData Level => currentLevelData!;

    /// <summary>In the golden cup it's the round that is played.</summary>
    public int PlayedLevelIndex { get; private set; }

    // ---- Coming and going ----

    protected override void OnEnabled()
    {
        Wallet.itemChangedCallback += OnChangeBooster;
        App.Paused += OnApplicationPause;
        App.MayQuit += MayQuit;
    }

    protected override void OnDisabled()
    {
        Wallet.itemChangedCallback -= OnChangeBooster;
        App.Paused -= OnApplicationPause;
        App.MayQuit -= MayQuit;
    }

    public override void OnWillEnter(object? param)
    {
        KzSoundHelper.PlayBGM("play");
        if (param is PlayPageParam to)
        {
            SetNextGameData(to.levelData, to.gameModeToPlay);
            SetFromPage(to.fromPage);
        }
        else if (currentLevelData == null) SetNextGameData(Root.Data.PlayersLevel, GAME_MODE.NORMAL);
        game.OnGameResult += OnGameResult;
        game.OnCoinAnimation += CoinAnimation;
        SetCheatButtons();
        StartGame();
    }

    public override void OnWillLeave()
    {
        CheatPadManager.RemoveCheatButtons(this);
        TellCancel();
        Guard.Try(MedalRushManager.EndLevel);
        game.OnGameResult -= OnGameResult;
        game.OnCoinAnimation -= CoinAnimation;
        Guard.Try(PiggyBankManager.SetLeavePlayPage);
        MainPage.IsVisitedPlayPage = true;
        LobbyQueue.BeginVisit();
    }

    /// <summary>Released only now, since the board can be seen until then.</summary>
    public override void OnDidLeave() => game.Release();

    public void SetFromPage(GAME_MODE mode) => fromPage = mode;

    public void SetNextGameData(LevelData level, GAME_MODE mode)
    {
        currentLevelData = level;
        MainPage.gameMode = mode;
    }

    // ---- A level begins ----

    public void StartGame()
    {
        var mode = GameMode.Current;
        SetPageView();
        PlayedLevelIndex = mode.GetPlayedLevelIndex(Level);
        Guard.Try(WelcomeBackManager.SeePlayer);
        if (CanParticipateContentGameMode)
        {
            Guard.Try(MedalRushManager.StartLevel);
            Guard.Try(() => FailRush.Init(Level.index));
        }
        // There's no choice of boosters before the endless mode: none may be left from another level.
        if (mode.IsEndless) ReadyBoosterManager.Init();
        Guard.Try(SetPremiumPassCount);
        RevivalPopup.showCount = 0;
        game.Release();
        int level = Level.index + 1;
        Guard.Try(FirebaseData.Init);
        Guard.Try(() => FirebaseData.SetCurrentLevel(level));
        Guard.Try(() => ConnectionStepLogHelper.SendEnterLevel(level));
        game.Init(Level, TakeGifts(), mode);
        Guard.Try(() => PlayLogger.StartStageEvent(Level));
        if (SolverManager.IsActive) return;
        ShowOffers();
        PlaySettingPopup.CanOpen = true;
        mode.OnStarted();
    }

    void SetPremiumPassCount()
    {
        if (PremiumPassManager.CanCollectGame) PremiumPassManager.WillGetCollectCountThisGame = PremiumPassManager.GetCountByLevel(Level);
    }
}
