namespace Zephra;

/// The page that levels are played on, one after another. Here it starts them; its other files say what becomes of a result,
/// which level is next, and how the player stops.
public sealed partial class PlayPage : PageHandler
{
    /// A level, how it's played, and the mode of the screen that the player comes from.
    public sealed record PlayPageParam(LevelData levelData, GAME_MODE gameModeToPlay, GAME_MODE fromPage)
    {
        public PlayPageParam(LevelData levelData, GAME_MODE gameModeToPlay) : this(levelData, gameModeToPlay, MainPage.gameMode) { }
    }

    readonly GameManager game;
    readonly Picture bg;

    LevelData? currentLevelData;

    /// Of the current mode; the endless one has none.
    PackData? pack;
    GAME_MODE fromPage;

    public PlayPage()
    {
        var field = PlayField.Build();
        game = field.Get<GameManager>()!;
        bg = field.Find("sky")!.Get<Picture>()!;
        new SceneObject(nameof(PlayPage)) { field }.Add(this);
    }

    /// Whether the mode takes part in gifts, streaks and offers.
    public static bool CanParticipateContentGameMode =>
        MainPage.gameMode is GAME_MODE.NORMAL or GAME_MODE.GOLDENCUP or GAME_MODE.EXTREMELEVEL;

    /// Where every way out leads.
    string FromPageName => fromPage == GAME_MODE.GOLDENCUP ? "GoldenCupPage" : "MainPage";

    LevelData Level => currentLevelData!;

    /// In the golden cup it's the round that is played.
    public int PlayedLevelIndex { get; private set; }

    // ---- Coming and going ----

    public override void OnWillEnter(object? param)
    {
        if (param is PlayPageParam to)
        {
            SetNextGameData(to.levelData, to.gameModeToPlay);
            SetFromPage(to.fromPage);
        }
        game.OnGameResult += OnGameResult;
        StartGame();
    }

    public override void OnWillLeave()
    {
        game.OnGameResult -= OnGameResult;
        game.Release();
    }

    public void SetFromPage(GAME_MODE mode) => fromPage = mode;

    public void SetNextGameData(LevelData level, GAME_MODE mode)
    {
        currentLevelData = level;
        MainPage.gameMode = mode;
        pack = CommonFunc.GetCurrGameModePack();
    }

    // ---- A level begins ----

    public void StartGame()
    {
        SetPageView();
        PlayedLevelIndex = Level.index;
        game.Release();
        game.Init(Level);
        PlaySettingPopup.CanOpen = true;
    }

    public void SetPageView()
    {
        bg.Name = MainPage.gameMode switch
        {
            GAME_MODE.GOLDENCUP => "bg_play_goldencup",
            GAME_MODE.WEEKEND => "bg_play",
            _ => Level.type == LevelType.NORMAL ? "bg_play" : "bg_play_hard",
        };
        game.hud.LevelInfo.Text = CommonFunc.GetLevelInfoText(Level, MainPage.gameMode);
    }
}
