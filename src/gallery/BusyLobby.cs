/*
 * Fills the home tab of the main page with made-up icons, to show a crowded lobby on both sides.
 * The icons are a static field because they are passed to the base constructor, where no instance
 * member can be used yet. Each entry holds a function that makes its icon, so a new SampleIcon
 * arises whenever that function is called.
 */
namespace Zephra;

/// <summary>The lobby with icons of many events and offers at once.</summary>
sealed class BusyLobby() : MainPage(new TabMainPageHome(icons), CustomTabSwiperType.MainPage)
{
    static readonly LobbyIcon[] icons =
    [
        Sample(IconSide.Left, 0, "icon_map", "Levels"),
        Sample(IconSide.Left, 1, "icon_event_halloween", "9 days"),
        Sample(IconSide.Left, 2, "icon_goldencup", "2 days"),
        Sample(IconSide.Left, 3, "icon_race", "05:12:40"),
        Sample(IconSide.Left, 4, "icon_starleague", "2 days"),
        Sample(IconSide.Left, 4, "icon_adventure", "1 day"),
        Sample(IconSide.Left, 5, "icon_medalrush", "×3"),
        Sample(IconSide.Right, 0, "icon_mission", "2 / 3", news: 1),
        Sample(IconSide.Right, 1, "icon_megasale", "11:59:07"),
        Sample(IconSide.Right, 2, "icon_sale_halloween", "9 days"),
        Sample(IconSide.Right, 3, "icon_premiumpass", "12 days", news: 3),
        Sample(IconSide.Right, 4, "icon_victorious", "2 days"),
        Sample(IconSide.Right, 5, "icon_premiumpiggy_2", "600"),
        Sample(IconSide.Right, 6, "icon_weekendsale", "1 day"),
        Sample(IconSide.Right, 7, "icon_starterkit", ""),
    ];

    /// <summary>
    /// The side and the priority go to the entry, and the rest to the icon. Two icons on the left
    /// share priority 4, so priorities needn't be unique.
    /// </summary>
    static LobbyIcon Sample(IconSide side, int priority, string sprite, string caption, int news = 0) =>
        new(side, priority, () => new SampleIcon(sprite, caption, news));

    sealed class SampleIcon(string sprite, string caption, int news) : BaseIcon(sprite)
    {
        protected override string Caption => caption;
        protected override int News => news;

        /// <summary>
        /// The icon is active whatever the player's progress is, and a click on it does nothing.
        /// </summary>
        public override bool CanActive() => true;
        public override Task OnClick() => Task.CompletedTask;
    }
}
