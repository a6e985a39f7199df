namespace Zephra;

/// The lobby's own page, with the way to the next level.
public sealed class TabMainPageHome : BaseTab
{
    const float HideSeconds = 0.15f;

    readonly SceneObject leftKite, rightKite, logo, shadow;
    readonly Button btnPlay;
    readonly Picture levelTypeBadge;
    readonly LevelDataSetSwitchButton levelDataSetSwitchButton;

    public TabMainPageHome()
    {
        Owner.Mill();
        leftKite = Owner.Kite(153, 287, 50, 16);
        rightKite = Owner.Kite(456, 329, 35, -16);
        logo = Owner.Picture("img_logo", 117, 106, 405, 140).Owner;
        shadow = Owner.Picture("ui_shadow", 120, 866, 400, 140).Owner;
        btnPlay = Owner.MainButton("btnPlay", "", 858, _ =>
        {
            KzSoundHelper.Play("btn");
            OpenReadyPopupAndPlayAsync().Forget();
        });
        levelTypeBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        levelDataSetSwitchButton = new(Owner);
    }

    public override TabType TabType => CustomTabType.Home;

    static LevelData CurrentLevelData => GameMode.Current.PlayersLevel;

    /// The player comes in. The picture of the game's start makes room for the way to the next level.
    public void Welcome()
    {
        leftKite.ArriveFrom(-61, -190);
        rightKite.ArriveFrom(63, -115);
        logo.ArriveFrom(0, -38, 1.35f);
        ShowPlayButton();
    }

    void ShowPlayButton()
    {
        shadow.ArriveFrom(0, 0, 0.5f);
        btnPlay.Owner.ArriveFrom(0, 0, 0.5f);
    }

    /// Half of it would look out from under the popup that it opens.
    void HidePlayButton()
    {
        shadow.ScaleTo(0, HideSeconds);
        btnPlay.Owner.ScaleTo(0, HideSeconds);
    }

    public override void Initialize(TabSwiper parentTabSwiper)
    {
        Init();
        base.Initialize(parentTabSwiper);
    }

    public override Task<bool> OnDidLoad()
    {
        Init();
        Opening().Forget();
        ConnectionStepLogHelper.SendEnterMainScene();
        return base.OnDidLoad();
    }

    public override void Refresh() => Init();

    /// Shows where the player is.
    void Init()
    {
        int level = Root.Data.PlayersLevelIndex;
        levelDataSetSwitchButton.Owner.Active = CheatManager.IsCheat;
        btnPlay.Caption.Say(MainPage.gameMode == GAME_MODE.EXTREMELEVEL
            ? new("EXTREME LEVEL - {0}", ExtremeLevelManager.CurrentExtremeLevelIndex + 1)
            : new("LEVEL-{0}", level + 1));
        CommonFunc.SetButtonForLevelType(Root.Data.pack.levelRecords[level].type, btnPlay, levelTypeBadge, MainPage.gameMode);
    }

    async Task OpenReadyPopupAndPlayAsync()
    {
        var level = CurrentLevelData;
        HidePlayButton();
        if (!await ReadyPopup.Open(level, MainPage.gameMode))
        {
            ShowPlayButton();
            return;
        }
        ReadyBoosterManager.UseReadyBooster();
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(level, MainPage.gameMode));
    }

    /// The first sync may have brought the player further.
    async Task Opening()
    {
        await After.Until(static () => !PageManager.IsChanging && LoadingHandler.IsInitSyncComplete);
        Init();
    }
}
