/*
 * Puts together a screen of five swipeable tabs with sample players, independent of the game's
 * real pages. Show creates a page and a bar button for each tab, attaches the screen and then
 * initializes the swiper on the starting tab. A page sets up its table in its own Initialize, and
 * the table calls back to Row for the cells it wants to show.
 */
namespace Zephra;

/// <summary>Five tabs, each with a list of players, and their tab bar.</summary>
sealed class SampleTabs : TabSwiper
{
    /// <summary>
    /// This order holds for the pages, the buttons and the index given to Show, where 2 means Home.
    /// </summary>
    static readonly CustomTabType[] tabs =
        [CustomTabType.Rank, CustomTabType.Team, CustomTabType.Home, CustomTabType.Mode, CustomTabType.Shop];

    /// <summary>
    /// Includes awkward cases on purpose to be drawn: markup in a name, an empty team and Korean
    /// letters. Badges must have one digit, as Row puts a 0 before them in the picture's name.
    /// </summary>
    static readonly (string Name, string Team, int Badge, int Level)[] players =
    [
        ("Marisol", "Cloud Walkers", 1, 2841), ("Tobi & Kiki", "Night Kites", 5, 2790), ("<b>wind_rider</b>", "Paper Tigers", 6, 2788),
        ("Aleksandra", "The Pinwheel Society", 9, 2654), ("Noah", "", 0, 2610), ("유이", "Green Leaves", 8, 2587),
        ("Big Ben", "Night Kites", 5, 2544),
    ];

    SampleTabs(SceneObject pages, SceneObject bar) : base(pages, bar) { }

    public override TabSwiperType TabSwiperType => CustomTabSwiperType.MainPage;

    public static SampleTabs Show(int start)
    {
        Backdrop.WithoutPage = Sky.Map;
        var screen = Canvas.Screen("tabs", 0);
        // Reaches 24 units below the top of the bar, which starts at 1026, so the lists run on
        // behind it.
        var area = screen.Put(new("area"), 0, 0, Canvas.Width, 1050);
        var bar = screen.Put(new("bar") { new TabBarEnds() }, 0, 1026, Canvas.Width, 112);
        var pages = new SceneObject("pages");
        // Page and button are added in the same pass, which keeps both in the same order.
        foreach (var tab in tabs)
        {
            pages.Add(new SceneObject("page") { new Page(tab) });
            bar.Add(new TabButtonMainPage(tab, CustomTabSwiperType.MainPage).Owner);
        }
        area.Add(pages);
        var swiper = area.Add(new SampleTabs(pages, bar));
        screen.SetParent(null);
        // Comes last, when pages, buttons and screen are in place. A start outside 0 to 4 throws.
        swiper.Initialize(tabs[start]);
        return swiper;
    }

    sealed class Page(TabType type) : Tab
    {
        readonly SceneObject content = new("content");

        public override TabType TabType => type;

        public override void Initialize(TabSwiper parentTabSwiper)
        {
            base.Initialize(parentTabSwiper);
            var table = new TableView(content) { Spacing = new(8) };
            // The handlers must be attached before RefreshAll, which needs them to lay out the
            // table.
            table.OnGetTotalCellItemCount += () => 1000;
            // Has to agree with the size of the object that Row creates, or rows would overlap or
            // leave gaps.
            table.OnGetCellItemSize += _ => new(612, 88);
            table.OnGetCellItem += Row;
            Owner.Put(new("table") { table, new Clip(), content }, 14, 118, 612, 932);
            Owner.Header("RANKING");
            table.RefreshAll();
        }

        SceneObject Row(int place)
        {
            // The seven players repeat through the 1000 rows: place 8 takes the player at index 1
            // and shows the number 9.
            var (name, team, badge, level) = players[place % players.Length];
            var row = new SceneObject("row", 612, 88) { new Picture("img_board_blue") };
            // Places with a medal show its picture; the others get their number as text.
            if (Medal.PictureOf(place + 1) is { } medal) row.Picture(medal, 11, 6, 69, 69);
            else Write(row, $"{place + 1}", 10, 20, 72, 27, 0.5f);
            row.Picture($"img_teamBadge_0{badge}", 88, 11, 60, 60);
            // Without a team the name moves down from 12 to 24, to fill the space of the missing
            // second line.
            Write(row, name, 160, team == "" ? 24 : 12, 300, 23);
            Write(row, team, 160, 40, 300, 18);
            row.Picture("bg_count_goldencup_blue", 506, 22, 90, 40);
            row.Text("", 506, 20, 90, 40, 22, Tone.Azure).SetNumber(level);
            content.Add(row);
            return row;
        }

        static void Write(SceneObject row, string text, float x, float y, float width, float size, float align = 0) =>
            row.PlayerText(text, x, y, width, size * 1.5f, size, align: align).Color = Tone.OnBlue;
    }
}
