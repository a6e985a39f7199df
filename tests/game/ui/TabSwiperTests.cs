/*
 * Checks a strip of five pages that is moved by drags, buttons and GoToTab. Build makes a screen
 * with pages, buttons and a swiper; the constructor starts it on page 0. The pages write their
 * load and unload calls into the shared list told, which is the main evidence for the order of
 * events. The list is cleared after the start, so a test sees what it caused itself. Offsets are
 * in canvas units, 640 to a page, while drags are in world units, 6.4 to a page.
 */
namespace Zephra.Game.Tests;

public sealed class TabSwiperTests
{
    /// <summary>
    /// Swiper and buttons share this type, by which a button finds its swiper.
    /// </summary>
    static readonly TabSwiperType swiperType = new(77, "Test");

    sealed class Swiper(SceneObject tabs, SceneObject buttons) : TabSwiper(tabs, buttons)
    {
        public override TabSwiperType TabSwiperType => swiperType;
    }

    sealed class Page(int number, List<string> told) : Tab
    {
        /// <summary>
        /// The name differs from the one the buttons and tests use for the same page, so pages must
        /// be matched by number.
        /// </summary>
        public override TabType TabType { get; } = new(number, $"Page{number}");

        public override void OnWillLoad()
        {
            base.OnWillLoad();
            told.Add($"will {number}");
        }

        public override Task<bool> OnDidLoad()
        {
            // Noted before the base call, so the entry marks the start of the load and not the end
            // of its task.
            told.Add($"did {number}");
            return base.OnDidLoad();
        }

        public override void OnDidUnload()
        {
            base.OnDidUnload();
            told.Add($"un {number}");
        }
    }

    sealed class PageButton(int number) : TabButton
    {
        public override TabSwiperType TabSwiperType => swiperType;
        public override TabType TabType { get; } = new(number, "");
    }

    readonly Stage stage = new();
    readonly List<string> told = [];
    readonly SceneObject strip = new("strip"), screen;
    readonly Swiper swiper;

    public TabSwiperTests()
    {
        (screen, swiper) = Build();
        swiper.Initialize(new TabType(0, ""));
        told.Clear();
    }

    (SceneObject, Swiper) Build()
    {
        // The first call uses the strip field, which the tests look at. On a second call that
        // strip already has a parent, so the new screen gets its own.
        var tabs = strip.Parent == null ? strip : new SceneObject("strip");
        var buttons = new SceneObject("buttons", 640, 100) { Anchors = Anchors.BottomCenter, Offset = new(0, 50) };
        for (int i = 0; i < 5; i++)
        {
            tabs.Add(new SceneObject($"page {i}") { new Page(i, told) });
            buttons.Add(new SceneObject($"button {i}", 0, 100) { new PageButton(i) });
        }
        var made = Canvas.Screen("screen", 0);
        var swiper = made.Add(new Swiper(tabs, buttons));
        made.Add(tabs);
        made.Add(buttons);
        made.SetParent(null);
        return (made, swiper);
    }

    /// <summary>Moves the strip by this number of pages. The pointer goes the other way, if necessary out of the window.</summary>
    void Drag(float pages)
    {
        // The drag starts at 3 or -3, just inside the window's edge at 3.2. Half a page forward
        // runs from 3 to -0.2.
        float from = Math.Sign(pages) * 3;
        stage.Drag(new(from, 0), new(from - pages * 6.4f, 0));
    }

    int Current => swiper.CurrentTabInfo!.Index;

    /// <summary>
    /// The rows give the limits: 0.19 of a page springs back and 0.21 turns it. Beyond one page the
    /// nearest counts, so 1.45 moves by one and 1.55 by two. At either end the strip returns to the
    /// page it has.
    /// </summary>
    [Theory]
    [InlineData(0, 0.19f, 0)]
    [InlineData(0, 0.21f, 1)]
    [InlineData(0, 0.99f, 1)]
    [InlineData(1, 1.45f, 2)]
    [InlineData(1, 1.55f, 3)]
    [InlineData(2, -0.5f, 1)]
    [InlineData(0, -0.5f, 0)]
    [InlineData(4, 0.9f, 4)]
    public void A_drag_turns_the_page_when_it_is_long_enough(int from, float pages, int to)
    {
        swiper.GoToTab(from, false).Forget();
        Drag(pages);
        stage.Seconds(0.3);
        Assert.Equal(to, Current);
        Assert.Equal(-640 * to, strip.Offset.X, 0.01f);
    }

    [Fact]
    public void A_drag_that_is_too_short_leaves_the_page_loaded()
    {
        Drag(0.19f);
        stage.Seconds(0.3);
        // Page 1 is loaded as soon as it comes into sight and unloaded again without a "did". Page
        // 0 isn't told anything.
        Assert.Equal(["will 1", "un 1"], told);
    }

    [Fact]
    public void Pages_on_the_way_are_seen_but_only_the_last_comes_alive()
    {
        var move = swiper.GoToTab(3, true);
        // These calls come before GoToTab returns: the target first, then the pages on the way.
        // Current is the target from then on too.
        Assert.Equal(["will 3", "will 1", "will 2"], told);
        Assert.Equal(3, Current);
        Assert.True(stage.Until(move));
        Assert.Equal(["un 0", "un 1", "un 2", "did 3"], told.Skip(3));
        told.Clear();
        Assert.True(stage.Until(swiper.GoToTab(3, true)));
        // An index past the end succeeds but moves nothing, whereas -3 below leads to page 0.
        Assert.True(stage.Until(swiper.GoToTab(5, true)));
        Assert.Empty(told);
        stage.Until(swiper.GoToTab(-3, true));
        Assert.Equal(0, Current);
    }

    [Fact]
    public void A_later_move_takes_over_from_the_one_under_way()
    {
        var first = swiper.GoToTab(4, true);
        stage.Frames(3);
        stage.Tap("button 2");
        stage.Seconds(0.3);
        // The first move ends with false because another has replaced it; page 4 is unloaded
        // without ever getting its "did".
        Assert.False(stage.Until(first));
        Assert.Equal(["un 0", "un 1", "un 3", "un 4", "did 2"], told.Where(what => !what.StartsWith("will")));

        swiper.GoToTab(4, true).Forget();
        stage.Frames(3);
        stage.Until(swiper.GoToTab(1, false));
        // The time is for the replaced animation: if it still ran, it would pull the strip away
        // from page 1.
        stage.Seconds(0.3);
        Assert.Equal(-640, strip.Offset.X);
    }

    [Fact]
    public void A_page_that_is_caught_on_its_way_still_comes_alive()
    {
        swiper.GoToTab(1, true).Forget();
        stage.Frames(3);
        // The drag is too short to turn a page, but it interrupts the move. The strip must still
        // settle on page 1 and finish its load.
        Drag(0.05f);
        stage.Seconds(0.3);
        Assert.Equal("did 1", told[^1]);
        Assert.Equal(-640, strip.Offset.X);
    }

    [Fact]
    public void Buttons_find_the_swiper_that_is_there()
    {
        var (_, second) = Build();
        second.Initialize(new TabType(0, ""));
        // With two swipers of one type, the earlier one is found until its screen is gone.
        Assert.Same(swiper, TabSwiper.GetTabSwiper(swiperType));
        screen.Destroy();
        stage.Frames();
        Assert.Same(second, TabSwiper.GetTabSwiper(swiperType));
        stage.Tap("button 3");
        stage.Seconds(0.3);
        Assert.Equal(3, second.CurrentTabInfo!.Index);
    }

    [Fact]
    public void A_list_on_a_page_leaves_sideways_drags_to_the_swiper()
    {
        var content = new SceneObject("content", 600, 3000) { Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter };
        strip.Children[0].Add(new SceneObject("list", 600, 800) { new ScrollView(content), content });
        stage.Drag(new(0, -1), new(0.3f, 1));
        Assert.Equal(0, strip.Offset.X);
        // The pointer rises by 2 units, about 200 on the canvas, and the list takes all of it; the
        // 0.3 to the side doesn't move the strip.
        Assert.InRange(content.Offset.Y, 100, 300);
        // The list may glide on after the drag. It has to rest before its offset is noted, because
        // the comparison below is exact.
        stage.Seconds(2);
        float scrolled = content.Offset.Y;
        stage.Drag(new(1, 0), new(-1, 0.5f));
        stage.Seconds(0.3);
        Assert.Equal(1, Current);
        Assert.Equal(scrolled, content.Offset.Y);
    }

    /// <summary>The drag goes at an angle of 43 degrees.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_list_may_keep_a_drag_that_hardly_leads_to_a_side(bool keepsIt, int to)
    {
        var content = new SceneObject("content", 600, 3000) { Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter };
        var list = new SceneObject("list", 600, 800) { new ScrollView(content), content };
        // The handler decides who gets the drag of 3 across and 2.8 up: with it the list scrolls
        // and the page stays, without it the page turns and the list stays at 0.
        if (keepsIt) list.Add(new SwipeConflictHandler());
        strip.Children[0].Add(list);
        stage.Drag(new(1.5f, -1.4f), new(-1.5f, 1.4f));
        stage.Seconds(0.3);
        Assert.Equal(to, Current);
        Assert.Equal(keepsIt, content.Offset.Y > 0);
    }

    [Fact]
    public void Setting_up_again_starts_without_a_page()
    {
        swiper.UnInitialize();
        stage.Frames();
        Assert.All(strip.Children, page => Assert.Equal(0, page.Get<Fade>()!.Alpha));
        Assert.Equal(["un 0"], told);
        Assert.Null(swiper.CurrentTab);
        // Without a current page the drag does nothing, as the list of calls at the end shows.
        Drag(0.5f);
        // Called without a type, Initialize loads no page; the first one comes with GoToTab.
        swiper.Initialize();
        Assert.True(stage.Until(swiper.GoToTab(new TabType(2, ""), false)));
        Assert.Equal(["un 0", "will 2", "did 2"], told);
    }
}
