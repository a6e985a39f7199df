namespace Zephra;

/// <summary>The lobby's home tab, with the button for the next level.</summary>
public class TabMainPageHome : BaseTab
{
    /// <summary>The time between two tries to load the race while there's no answer.</summary>
    const double RaceRetrySeconds = 30;

    /// <summary>The parts that move in when the player enters the lobby, with the distance and the scale from which they start.</summary>
    readonly List<(SceneObject Part, float Right, float Up, float Scale)> arrivals = [];

    readonly Button btnPlay;
    readonly Picture levelTypeBadge;
    readonly BaseDataSetSwitchButton[] dataSetSwitchButtons;
    readonly LobbyIcons icons;
    readonly LobbyQueue queue;

    public TabMainPageHome(IEnumerable<LobbyIcon>? icons = null)
    {
        BuildScene();
        Arrive(Owner.Picture("ui_shadow", 120, PlayTop + 8, 400, 140).Owner, scale: 0.5f);
        btnPlay = Owner.MainButton("btnPlay", "", PlayTop, _ =>
        {
            KzSoundHelper.Play("btn");
            OpenReadyPopupAndPlayAsync().Forget();
        }, size: 50);
        Arrive(btnPlay.Owner, scale: 0.5f);
        levelTypeBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
        dataSetSwitchButtons = [new LevelDataSetSwitchButton(Owner), new ContentsDataSetSwitchButton(Owner)];
        // This button is always hidden: the editor is started from the command line.
        Owner.Button("EditorButton", "", 300, 20, 116, 68, 20, Tone.Dusk, _ => EditPage.Open()).Owner.Active = false;
        this.icons = new(icons) { Ticked = EventCalendar.Update };
        Owner.Add(this.icons.Owner);
        queue = new(this);
    }

    protected virtual float PlayTop => 858;

    /// <summary>Builds the scenery behind the button for the next level.</summary>
    protected virtual void BuildScene()
    {
        Owner.Mill();
        Arrive(Owner.Kite(153, 287, 50, 16), -61, -190);
        Arrive(Owner.Kite(456, 329, 35, -16), 63, -115);
        Arrive(Owner.Picture("img_logo", 117, 106, 405, 140).Owner, 0, -38, 1.35f);
    }

    protected void Arrive(SceneObject part, float right = 0, float up = 0, float scale = 1) => arrivals.Add((part, right, up, scale));

    public override TabType TabType => CustomTabType.Home;
    public override Sky Sky => Sky.OfLobby(EventManager.GetEventType());

    /// <summary>The reason for the visit, if another page has sent the player.</summary>
    public string? Reason { get; set; }

    /// <summary>Whether the tab is visible, perhaps behind popups.</summary>
    public bool IsInView => Owner.IsLive && !PageManager.IsChanging && ParentTabSwiper.CurrentTab == this;

    /// <summary>Lets the parts of the tab move in. Called when the player comes into the lobby.</summary>
    public void Welcome()
    {
        foreach (var (part, right, up, scale) in arrivals) part.ArriveFrom(right, up, scale);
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

    protected override void OnEnabled() => Run(LoadMissingRace());

    /// <summary>Loads the race for its icon once the services answer, if they didn't when the player came here.</summary>
    static IEnumerator<Wait> LoadMissingRace()
    {
        while (true)
        {
            yield return Wait.Seconds(RaceRetrySeconds);
            if (TolvarRaceHelper.Data == null) TolvarRaceHelper.GetTolvarRaceDataAsync().Forget();
        }
    }

    public void ArrangeIcons() => icons.Arrange();

    /// <summary>
    /// Returns the level that the lobby offers. Updates the mode first, as the player's progress may have changed since they came here.
    /// </summary>
    LevelData GetCurrentLevelData()
    {
        Owner.GetUpwards<MainPage>()!.SetGameMode();
        return GameMode.Lobby.PlayersLevel;
    }

    void Init()
    {
        var level = GetCurrentLevelData();
        foreach (var button in dataSetSwitchButtons) button.SetActive(CheatManager.IsCheat);
        ArrangeIcons();
        Decoration.RefreshAll(Owner); // a holiday may have begun or ended meanwhile
        btnPlay.Caption.Say(GetCaption(level));
        CommonFunc.SetButtonForLevelType(level.type, btnPlay, levelTypeBadge, GameMode.Lobby);
    }

    /// <summary>Returns the text on the button for the next level.</summary>
    protected virtual Phrase GetCaption(LevelData level) =>
        GameMode.Lobby.IsMain ? new("LEVEL-{0}", level.index + 1) : GameMode.Lobby.GetCaption(level);

    /// <summary>Opens the popup before the next level. Returns whether the level was started.</summary>
    public virtual Task<bool> OpenReadyPopupAndPlayAsync() => ReadyPopup.OpenAndPlay(GetCurrentLevelData(), GameMode.Lobby);

    /// <summary>Shows the player the popups that are due. Loads the race for its icon.</summary>
    protected virtual Task Opening()
    {
        TolvarRaceHelper.GetTolvarRaceDataAsync().Forget();
        (string? reason, Reason) = (Reason, null);
        return queue.Run(reason);
    }

    /// <summary>Opens the popup for which another page has sent the player here. Returns true if the queue has to stop.</summary>
    protected internal virtual async Task<bool> ShowReason(string reason)
    {
        switch (reason)
        {
            case WayOn.StarLeague:
                return await StarLeagueInvitation.ShowTableAndPlay(this);
            case WayOn.GoldenCup:
                await CanGoldenCupStartPopupFlowAndCheckLeavePage();
                return true;
            case WayOn.Adventure:
                await AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.CLEAR_02);
                break;
            case WayOn.PremiumPass when PremiumPassManager.CanParticipate:
                await PremiumPassManager.OpenPopup();
                break;
        }
        return false;
    }

    /// <summary>Invites the player to the golden cup. Returns whether they're on their way there.</summary>
    protected internal virtual Task<bool> CanGoldenCupStartPopupFlowAndCheckLeavePage() => GoldenCupInvitation.LeadToCup(this);
}
