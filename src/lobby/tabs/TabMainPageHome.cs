namespace Zephra;

/// The lobby's own page, with the way to the next level.
public class TabMainPageHome : BaseTab
{
    readonly SceneObject leftKite, rightKite, logo, shadow, farewell;
    readonly Button btnPlay;
    readonly Picture levelTypeBadge;
    readonly LevelDataSetSwitchButton levelDataSetSwitchButton;
    readonly Button btnEditor;
    readonly LobbyIcons icons;
    readonly LobbyQueue queue;

    public TabMainPageHome(IEnumerable<LobbyIcon>? icons = null)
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
        farewell = Owner.Panel("ui_pill", 130, 806, 380, 42);
        farewell.Text("More levels are coming!", 16, 0, 348, 41, 24, Tone.Ink);
        levelDataSetSwitchButton = new(Owner);
        btnEditor = Owner.Button("EditorButton", "", 166, 196, 140, 72, 22, Tone.Dusk, _ => EditPage.Open());
        btnEditor.Caption.Text = "Editor";
        this.icons = new(icons);
        Owner.Add(this.icons.Owner);
        queue = new(this);
    }

    public override TabType TabType => CustomTabType.Home;
    public override Sky Sky => Sky.OfLobby(EventManager.GetEventType());

    /// Why the player comes, where another page has sent him.
    public string? Reason { get; set; }

    /// Nothing else is shown, but for popups.
    public bool IsInView => Owner.IsLive && !PageManager.IsChanging && ParentTabSwiper.CurrentTab == this;

    static LevelData CurrentLevelData => GameMode.Current.PlayersLevel;

    /// The player comes in. The picture of the game's start makes room for the way to the next level.
    public void Welcome()
    {
        leftKite.ArriveFrom(-61, -190);
        rightKite.ArriveFrom(63, -115);
        logo.ArriveFrom(0, -38, 1.35f);
        shadow.ArriveFrom(0, 0, 0.5f);
        btnPlay.Owner.ArriveFrom(0, 0, 0.5f);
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

    public void ArrangeIcons() => icons.Arrange();

    void Init()
    {
        levelDataSetSwitchButton.Owner.Active = CheatManager.IsCheat;
        btnEditor.Owner.Active = CheatManager.IsCheat && EditPage.CanOpen;
        ArrangeIcons();
        farewell.Active = Root.Data.HasClearedAll && GameMode.Current.IsMain;
        btnPlay.Caption.Say(GameMode.Current.GetCaption(CurrentLevelData));
        CommonFunc.SetButtonForLevelType(CurrentLevelData.type, btnPlay, levelTypeBadge, MainPage.gameMode);
    }

    /// False where the player stays.
    public Task<bool> OpenReadyPopupAndPlayAsync() => ReadyPopup.OpenAndPlay(CurrentLevelData, MainPage.gameMode, MainPage.gameMode);

    /// What waits for the player.
    protected virtual Task Opening()
    {
        (string? reason, Reason) = (Reason, null);
        return queue.Run(reason);
    }
}
