/*
 * Checks a pager that snaps to pages 500 wide, together with the ScrollRectLevel that fills those
 * pages with levels. The constructor builds the scene with three pages of 2 by 2 levels, and heard
 * collects page changes as "2" and level updates as "0/3". Tests move the pointer or call the
 * pager, let the stage run until the scrolling rests, and read the page from the content's offset
 * through Shown.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class PagerTests
{
    readonly Stage stage = new();
    readonly SceneObject content = new("content", 0, 500);
    readonly HorizontalScrollRectSnap pager;
    readonly ScrollRectLevel levels;
    readonly List<string> heard = [];

    public PagerTests()
    {
        pager = new(content) { ItemIndicatorAlign = HorizontalScrollRectSnap.ITEM_INDICATOR_ALIGN.BOTTOM };
        pager.OnChangeItem += (index, _) => heard.Add($"{index}");
        levels = new(() => new SceneObject("level", 80, 80))
        {
            OnUpdateLevel = (page, level, _) => heard.Add($"{page}/{level}"),
        };
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new SceneObject("pager", 500, 500) { pager, levels, content });
        screen.SetParent(null);
        levels.Rebuild(3, 2, 2);
    }

    /// <summary>
    /// The content moves left as pages advance: an offset of -500 is page 1, and -250 would be 0.5,
    /// halfway there.
    /// </summary>
    float Shown => -content.Offset.X / 500;

    /// <summary>
    /// A negative way drags to the left, towards the next page. One unit turns the page in 0.1
    /// seconds but not in 0.5, while three units turn it even when slow. Dragging right on the
    /// first page stays there.
    /// </summary>
    [Theory]
    [InlineData(-1, 0.1, 1)] // a flick
    [InlineData(-1, 0.5, 0)]
    [InlineData(-3, 0.5, 1)]
    [InlineData(1, 0.1, 0)]
    public void A_drag_ends_at_a_page(float way, double seconds, int page)
    {
        stage.Drag(new(-way / 2, 0), new(way / 2, 0), seconds);
        stage.Seconds(1);
        Assert.Equal(page, Shown, 0.01f);
    }

    [Fact]
    public void A_finger_may_rest_on_a_page_before_it_flicks()
    {
        Pointer.Press(Vector2.Transform(new(0.5f, 0), View.ToWindow));
        // Measured with this rest, the finger would need 1.1 seconds for one unit, and 0.5 is
        // already too slow for a flick. So the rest must not count towards the speed.
        stage.Seconds(1);
        stage.Drag(new(0.5f, 0), new(-0.5f, 0), 0.1);
        stage.Seconds(1);
        Assert.Equal(1, Shown, 0.01f);
    }

    [Fact]
    public void Many_little_steps_of_a_touchpad_turn_one_page()
    {
        Pointer.Move(Vector2.Transform(default, View.ToWindow));
        // The twelve steps add up to 1.2 and have to count as one gesture, not as a page each.
        for (int i = 0; i < 12; i++)
        {
            Pointer.Wheel(new(0, -0.1f));
            stage.Frames();
        }
        stage.Seconds(1);
        Assert.Equal(1, Shown, 0.01f);
    }

    [Fact]
    public void A_pager_may_be_set_to_its_screen()
    {
        (pager.UseScreenSpacing, pager.UseSwipeBySpeed, pager.IndicatorOffset) = (true, false, 20);
        levels.Rebuild(3, 2, 2);
        foreach (var page in content.Children) page.Width = 300;
        int updated = 0;
        pager.OnUpdateItem += (_, _) => updated++;
        // The widths were changed by hand, so the pages have to be laid out again; each of the
        // three is reported once.
        pager.Refresh();
        Assert.Equal(3, updated);
        // A page of 300 centred in 500 leaves 100 at either side. The same 100 separates the
        // pages, which puts the left edges at 100, 100 + 300 + 100 = 500, and 900.
        Assert.Equal([100, 500, 900], content.Children.Select(page => page.X + page.Corner.X - content.Corner.X));
        stage.Drag(new(0.2f, 0), new(-0.2f, 0), 0.1); // flicks have no effect any more
        stage.Seconds(1);
        Assert.Equal(0, content.Offset.X, 0.01f);
        Assert.Equal(-20, pager.Owner.Find("Indicator")!.Offset.Y); // the icons are at the lower edge
    }

    [Fact]
    public void Pages_that_are_there_from_the_beginning_need_no_call()
    {
        var pages = new SceneObject("pages", 0, 500) { new SceneObject("first", 300, 300), new SceneObject("second", 300, 300) };
        var pager = new HorizontalScrollRectSnap(pages);
        new SceneObject("pager", 500, 500) { pager, pages }.SetParent(null);
        stage.Frames();
        // One frame was enough to lay out the two pages, so this moves by one page width, 300,
        // without a Refresh.
        pager.Next(immediately: true);
        Assert.Equal(-300, pages.Offset.X);
    }

    [Fact]
    public void A_tap_does_not_stop_a_page_on_its_way()
    {
        pager.Next();
        // The page is still on its way when the tap comes.
        stage.Seconds(0.05);
        stage.Tap(Vector2.Zero);
        stage.Seconds(1);
        Assert.Equal(1, Shown, 0.01f);
    }

    [Fact]
    public void Without_pages_there_is_none_to_go_to()
    {
        // A width of zero leaves no page active, and moving either way must then do nothing
        // instead of failing.
        levels.Rebuild(2, 0, 2);
        Assert.DoesNotContain(content.Children, page => page.Active);
        pager.Next();
        pager.Prev(immediately: true);
        stage.Seconds(0.1);
    }

    [Fact]
    public void Pages_are_filled_and_used_again()
    {
        Assert.Equal(["0/0", "0/1", "0/2", "0/3"], heard.Take(4));
        // Three pages with four levels each.
        Assert.Equal(12, heard.Count);
        pager.Move(2, immediately: true);
        Assert.Equal(2, Shown);
        pager.Next();
        // Next on the last page goes nowhere, so the last index heard is still the one from Move.
        Assert.Equal("2", heard[^1]);
        var first = content.Children[0];
        heard.Clear();
        levels.Rebuild(1, 1, 3);
        Assert.Equal(["0/0", "0/1", "0/2", "0"], heard); // the page that was shown is gone
        // The first page object is used again, and no other page stays active.
        Assert.Equal([first], content.Children.Where(page => page.Active));
        Assert.Equal(500, content.Width);
        (levels.PageCount, levels.Width, levels.Height) = (2, -5, 1);
        // A negative width gives no pages, just as zero does.
        levels.Rebuild();
        Assert.DoesNotContain(content.Children, page => page.Active);
        levels.Width = 1;
        levels.Rebuild();
        Assert.Equal((2, new(500, 500)), (content.Children.Count(page => page.Active), levels.PageSize));
        pager.Prev();
        stage.Seconds(1);
        Assert.Equal(0, Shown, 0.01f);
    }
}
