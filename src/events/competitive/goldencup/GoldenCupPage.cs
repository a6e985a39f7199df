namespace Zephra;

/// <summary>The golden cup's own page. It's built like the lobby.</summary>
public sealed class GoldenCupPage : MainPage
{
    public GoldenCupPage() : base(new TabGoldenCupPageHome(), CustomTabSwiperType.GoldenCupPage)
    {
        Owner.Put(btnSetting, 98, 14, 74, 80);
        Owner.TileButton("btnBack", "ic_back", 14, 14, 74, 80, _ =>
        {
            KzSoundHelper.Play("btn");
            PageManager.Change(nameof(MainPage));
        });
    }

    protected override TabButtonMainPage BuildTabButton(TabType type, TabSwiperType swiper) =>
        type == CustomTabType.Home ? new TabButtonGoldenCup(type, swiper) : base.BuildTabButton(type, swiper);

    protected internal override void SetGameMode() => gameMode = GAME_MODE.GOLDENCUP;

    /// <summary>
    /// Goes to the lobby, and returns true. Called after another save was loaded: with that save, the player may not be in the cup.
    /// </summary>
    protected override bool IsLeaveCurrentPageAfterDataSync()
    {
        PageManager.Change(nameof(MainPage));
        return true;
    }

    /// <summary>Shows the settings button on the home tab only: on other tabs their title stands in its place.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        btnSetting.Active = IsAtHome;
    }

    public override void OnEscape()
    {
        if (!PageManager.IsChanging && PopupManager.CurrentPopup == null) PageManager.Change(nameof(MainPage));
    }

    sealed class TabButtonGoldenCup(TabType type, TabSwiperType swiper) : TabButtonMainPage(type, swiper)
    {
        protected override string Caption => "Golden Cup";
        protected override string Icon => "icon_goldencup_home";
        protected override float CaptionSize(bool isActive) => isActive ? 20 : 18;
    }
}
