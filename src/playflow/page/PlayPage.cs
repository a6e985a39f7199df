namespace Zephra;

/// <summary>
/// The page on which all levels are played, one after another. This file starts them. The others contain the view around the board, the
/// offers at a level's start, the result, the way to the next level, and the pause.
/// </summary>
public sealed partial class PlayPage : PageHandler
{
    /// <summary>The parameter of the page: a level, its mode, and the boosters that the player takes along.</summary>
    public sealed record PlayPageParam(LevelData levelData, GameMode gameModeToPlay, params ReadyBooster[] boosters)
    {
        /// <summary>
        /// The number of medals that the player saw before the level. They bring gifts, even if the medal rush has ended since.
        /// </summary>
        public int Medals { get; } = MedalRushManager.MedalRushCount;
    }

    readonly GameManager game;
    readonly CoinBar coinBar;
    readonly StarQuestButton starQuestBtn;

    /// <summary>The level that is played, or offered next.</summary>
    LevelData? currentLevelData;
    GameMode mode = GAME_MODE.NORMAL;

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

    /// <summary>Whether gifts, winning streaks and offers are part of the current mode.</summary>
    public static bool CanParticipateContentGameMode => GameMode.Current.IsContentMode;

    /// <summary>The page that the player came from and goes back to.</summary>
    public static string FromPageName => GameMode.Lobby.HomePage;

    LevelData Level => currentLevelData!;

    /// <summary>The level's index or, in the golden cup, the index of the round.</summary>
    public int PlayedLevelIndex { get; private set; }

    // ---- Opening and closing ----

    protected override void OnEnabled()
    {
        App.Paused += OnApplicationPause;
        App.MayQuit += MayQuit;
        App.Quitting += OnQuit;
    }

    protected override void OnDisabled()
    {
        App.Paused -= OnApplicationPause;
        App.MayQuit -= MayQuit;
        App.Quitting -= OnQuit;
    }

    public override void OnWillEnter(object? param)
    {
        KzSoundHelper.PlayBGM("play");
        var to = param as PlayPageParam;
        if (to != null) SetNextGameData(to.levelData, to.gameModeToPlay);
        else if (currentLevelData == null) SetNextGameData(Root.Data.PlayersLevel, GAME_MODE.NORMAL);
        game.OnGameResult += OnGameResult;
        game.OnCoinAnimation += CoinAnimation;
        SetCheatButtons();
        StartGame(to ?? new(Level, mode));
    }

    public override void OnWillLeave()
    {
        CheatPadManager.RemoveCheatButtons(this);
        LogCancel();
        Guard.Try(MedalRushManager.EndLevel);
        game.OnGameResult -= OnGameResult;
        game.OnCoinAnimation -= CoinAnimation;
        Guard.Try(PiggyBankManager.SetLeavePlayPage);
        MainPage.IsVisitedPlayPage = true;
    }

    /// <summary>Releases the board. This can't be done earlier, since it's visible until the page has left.</summary>
    public override void OnDidLeave() => game.Release();

    public void SetNextGameData(LevelData level, GameMode mode) => (currentLevelData, this.mode) = (level, mode);

    // ---- A level begins ----

    public void StartGame(params ReadyBooster[] boosters) => StartGame(new PlayPageParam(Level, mode, boosters));

    void StartGame(PlayPageParam start)
    {
        isOver = false;
        SetPageView();
        PlayedLevelIndex = mode.GetPlayedLevelIndex(Level);
        SavedGame.SetPlayed();
        Guard.Try(WelcomeBackManager.SeePlayer);
        if (mode.IsContentMode)
        {
            Guard.Try(MedalRushManager.StartLevel);
            Guard.Try(() => FailRush.Init(Level.index, mode));
        }
        game.Release();
        game.Init(Level, TakeGifts(start.Medals), mode, start.boosters);
        if (!mode.IsForReal) return;
        LogStart();
        ShowOffers().Forget();
        mode.OnStarted();
    }

    void LogStart()
    {
        int level = Level.index + 1;
        Guard.Try(FirebaseData.Init);
        Guard.Try(() => FirebaseData.SetCurrentLevel(level));
        Guard.Try(() => ConnectionStepLogHelper.SendEnterLevel(level));
        Guard.Try(() => PlayLogger.StartStageEvent(Level));
    }
}
