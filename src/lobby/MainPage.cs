namespace Zephra;

/// <summary>The lobby: five tabs side by side, their tab bar, and the controls that are visible on all of them.</summary>
public partial class MainPage : PageHandler, IFrame
{
    static readonly PerRun<GAME_MODE> mode = new();
    static readonly PerRun<bool> isVisitedPlayPage = new();

    readonly SceneObject bar;
    protected readonly SceneObject btnSetting;
    readonly TabMainPageHome home;
    readonly TabSwiperMainPage tabSwiper;
    readonly CoinBar coinBar;

    public MainPage() : this(new TabMainPageHome(), CustomTabSwiperType.MainPage) { }

    /// <summary>Builds a lobby with another home tab. The page's name is that of its class.</summary>
    protected MainPage(TabMainPageHome home, TabSwiperType type)
    {
        this.home = home;
        var screen = Canvas.Screen(GetType().Name, 0);
        var area = screen.Put(new("area"), 0, 0, Canvas.Width, Canvas.Height);
        bar = screen.Put(new("bar") { new TabBarEnds() }, 0, 1026, Canvas.Width, 112);
        var pages = new SceneObject("pages");
        coinBar = new(screen.Counter("icon_ruby", 436, 28, tapped: OnClickCoinBar));
        var shop = new TabMainPageShop(coinBar);
        foreach (var tab in (BaseTab[])[new TabMainPageRank(), new TabMainPageTeam(), home, new TabMainPageMode(), shop])
        {
            var button = BuildTabButton(tab.TabType, type);
            tab.goAlarm = button.goAlarm;
            pages.Add(tab.Owner);
            bar.Add(button.Owner);
        }
        area.Add(pages);
        tabSwiper = area.Add(new TabSwiperMainPage(type, pages, bar));
        btnSetting = screen.TileButton("btnSetting", "ic_gear", 14, 14, 74, 80, OnClickSetting).Owner;
        coinBar.Owner.SiblingIndex = screen.Children.Count - 1; // above all tabs
        coinBar.Owner.Name = "CoinBar";
        screen.Add(this);
    }

    protected bool IsAtHome => tabSwiper.CurrentTab == home;

    /// <summary>Whether the player has been in a level since the program's start.</summary>
    public static bool IsVisitedPlayPage { get => isVisitedPlayPage.Value; set => isVisitedPlayPage.Value = value; }

    /// <summary>The mode of the level that the lobby offers. It doesn't change while the player is on other pages.</summary>
    public static GAME_MODE gameMode { get => mode.Value; protected set => mode.Value = value; }

    public override Sky Sky => (tabSwiper.CurrentTab as BaseTab ?? home).Sky;

    protected virtual TabButtonMainPage BuildTabButton(TabType type, TabSwiperType swiper) => new(type, swiper);

    protected internal virtual void SetGameMode() =>
        gameMode = ExtremeLevelManager.IsExtremeLevel ? GAME_MODE.EXTREMELEVEL : GAME_MODE.NORMAL;

    // ---- Opening and closing ----

    protected override void OnEnabled() => PlayerState.Forgotten += OnOtherPlayer;
    protected override void OnDisabled() => PlayerState.Forgotten -= OnOtherPlayer;

    /// <summary>
    /// With "mode" as the parameter, opens the tab with the modes. Otherwise opens the home tab, which takes the parameter as the reason
    /// for the visit.
    /// </summary>
    public override void OnWillEnter(object? param)
    {
        KzSoundHelper.PlayBGM("lobby");
        AddCheats();
        home.Reason = param as string;
        Init(param is "mode" ? CustomTabType.Mode : CustomTabType.Home);
        bar.ArriveFrom(0, -bar.Height);
        btnSetting.ArriveFrom(0, 110);
        coinBar.Owner.ArriveFrom(0, 110);
        home.Welcome();
    }

    void Init(TabType tab)
    {
        tabSwiper.Initialize(tab);
        coinBar.Init();
    }

    public override void OnDidLeave()
    {
        tabSwiper.UnInitialize();
        RemoveCheats();
    }

    /// <summary>Called when the player's save has changed as a whole.</summary>
    void OnOtherPlayer() => DataSyncInit(PlayerState.IsSameGame).Forget();

    /// <summary>
    /// Opens the home tab anew with the new save, once the event's other listeners have run and no page is opening any more. If the same
    /// game goes on, the player stays on the current tab and page.
    /// </summary>
    async Task DataSyncInit(bool isSameGame)
    {
        await After.Frame();
        await After.Until(() => !PageManager.IsChanging);
        if (IsDestroyed || PageManager.CurrentPage != this) return;
        if (isSameGame && !IsAtHome)
        {
            tabSwiper.Refresh();
            return;
        }
        if (!isSameGame && IsLeaveCurrentPageAfterDataSync()) return;
        tabSwiper.UnInitialize();
        Init(CustomTabType.Home);
    }

    /// <summary>Opens another page if the player belongs there with the new save. Returns true in this case.</summary>
    protected virtual bool IsLeaveCurrentPageAfterDataSync()
    {
        if (!GoldenCupManager.IsWelcome) return false;
        PageManager.Change(nameof(GoldenCupPage));
        return true;
    }

    public override void OnEscape() => QuitPopup.Open(QuitPopup.Game).Forget();

    /// <summary>Hides the counter of rubies behind popups. Popups that need a counter have their own.</summary>
    public virtual void OnFrame()
    {
        coinBar.Owner.Active = PopupManager.GetPopupStackCount() == 0;
        coinBar.ShowPlus(tabSwiper.CurrentTab is not TabMainPageShop);
    }

    // ---- Buttons ----

    static void OnClickSetting(SceneObject button)
    {
        KzSoundHelper.Play("btn");
        LevelSettingPopup.Open().Forget();
    }

    void OnClickCoinBar(SceneObject button)
    {
        KzSoundHelper.Play("btn");
        tabSwiper.GoToTab(CustomTabType.Shop, playAnim: true).Forget();
    }
}
