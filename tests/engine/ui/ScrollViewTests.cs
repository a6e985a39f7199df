/*
 * Checks scrolling by drag, flick, wheel, code and keyboard on a list of twenty buttons, 400 units
 * of which are visible out of 2000. The content hangs from its top edge, so its vertical offset,
 * read through Scrolled, is 0 at the top and 1600 at the bottom. Rate runs the other way, from 1
 * at the top to 0 at the bottom. Tests move the pointer, let the stage run frames, then read
 * Scrolled, or taps to see whether a row was pressed.
 */
using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class ScrollViewTests
{
    const float Visible = 400, Whole = 2000;

    readonly Stage stage = new();
    readonly SceneObject screen = Canvas.Screen("screen", 0);
    readonly SceneObject content = new("content", Visible, Whole) { Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter };
    readonly ScrollView list;
    readonly List<string> taps = [];

    public ScrollViewTests()
    {
        // Made here because a field initializer can't use another instance field such as content.
        list = new(content);
        for (int i = 0; i < 20; i++)
            content.Add(new SceneObject($"row {i}", Visible, 100) { Anchors = Anchors.TopCenter, Offset = new(0, -50 - 100 * i) });
        foreach (var row in content.Children) row.Add(new Button(o => taps.Add(o.Name)));
        screen.Add(new SceneObject("list", Visible, Visible) { list, new Clip(), content });
        screen.SetParent(null);
        stage.Frames();
    }

    float Scrolled => content.Offset.Y;

    /// <summary>
    /// Pointer takes window coordinates, so the world point is converted first.
    /// </summary>
    static void Release(float up) => Pointer.Release(Vector2.Transform(new(0, up), View.ToWindow));

    [Fact]
    public void A_drag_moves_the_content_with_the_pointer_and_it_flies_on()
    {
        // The pointer moves two world units, which is 200 canvas units. The button stays down, so
        // what is read next has no flight in it.
        stage.Drag(new(0, -1), new(0, 1), release: false);
        Assert.InRange(Scrolled, 170, 200); // without the first part of the drag, which might have become a tap
        float atRelease = Scrolled;
        Release(1);
        stage.Seconds(0.2);
        Assert.InRange(Scrolled, atRelease + 50, atRelease + 400);
        stage.Tap(new Vector2(0, 0)); // stops the list, and doesn't press the row
        Assert.Empty(taps);
        float stopped = Scrolled;
        stage.Seconds(1);
        Assert.Equal(stopped, Scrolled);
        // The list rests now, so the same tap presses a row.
        stage.Tap(new Vector2(0, 0));
        Assert.Single(taps);
    }

    /// <summary>Repeats the same flick at ten different moments within a frame. The distance mustn't depend much on the moment.</summary>
    [Theory]
    [InlineData(0.06)]
    [InlineData(0.1)]
    [InlineData(0.16)]
    public void A_slow_computer_sends_the_same_flick_nearly_as_far(double seconds)
    {
        stage.FrameSeconds = 0.1;
        List<float> flights = [];
        // The start decides where the frame's end falls in the flick. With 0.06 seconds, a start
        // at 0.005 ends before any frame has run, while one at 0.095 has a frame after the first
        // few moves.
        for (double start = 0.005; start < 0.1; start += 0.01)
        {
            // Back to the top, so that each flight is measured from the same place.
            list.Rate = new(0, 1);
            double time = start;
            Pointer.Press(Vector2.Transform(new(0, -1), View.ToWindow));
            for (double passed = 0; passed < seconds; passed += 0.002, time += 0.002)
            {
                if (time >= 0.1)
                {
                    stage.Frames();
                    time -= 0.1;
                }
                Pointer.Move(Vector2.Transform(new(0, (float)(2 * passed / seconds) - 1), View.ToWindow));
            }
            Release(1);
            stage.Seconds(4);
            // Takes off about what the drag itself moves the content, leaving the distance flown
            // after the release.
            flights.Add(Scrolled - 190);
        }
        Assert.True(flights.Max() < 2 * flights.Min(), string.Join(' ', flights));
    }

    [Fact]
    public void Holding_still_before_the_release_ends_the_flight()
    {
        stage.Drag(new(0, -1), new(0, 1), release: false);
        // The pointer is still down but at rest, so the speed of the earlier movement must be
        // forgotten by the release.
        stage.Seconds(0.3);
        Release(1);
        float held = Scrolled;
        stage.Seconds(1);
        Assert.Equal(held, Scrolled, 1f);
    }

    [Fact]
    public void Edges_give_and_pull_back()
    {
        // Pulls 300 units down at the top edge, where there is nothing more to show.
        stage.Drag(new(0, 1.5f), new(0, -1.5f), release: false);
        Assert.InRange(Scrolled, -150, -60); // the content follows by less than half of the way
        Release(-1.5f);
        // Starts at the edge itself, so it rises only if the content swings past its resting
        // place.
        float highest = 0;
        for (int i = 0; i < 60; i++)
        {
            stage.Frames();
            highest = Math.Max(highest, Scrolled);
        }
        Assert.Equal(0, Scrolled, 0.01f);
        Assert.Equal(0, highest, 0.01f); // the content doesn't swing beyond the edge

        // This is 0.98 * 1600 = 1568, just 32 units before the end, so the quick flick is sure to
        // run over it.
        list.Rate = new(0, 0.02f);
        stage.Drag(new(0, -1.5f), new(0, 1.5f), 0.1);
        float farthest = 0;
        for (int i = 0; i < 120; i++)
        {
            stage.Frames();
            farthest = Math.Max(farthest, Scrolled);
        }
        Assert.InRange(farthest, Whole - Visible + 20, Whole - Visible + 250);
        // Compared without a tolerance: the content must come to rest exactly on the edge.
        Assert.Equal(Whole - Visible, Scrolled);
    }

    [Fact]
    public void The_wheel_stops_at_the_edges()
    {
        // The pointer has to be over the list for the wheel to reach it.
        Pointer.Move(View.Window / 2);
        for (int i = 0; i < 3; i++) Pointer.Wheel(new(0, -1));
        stage.Seconds(1);
        // Three steps of 120 units.
        Assert.Equal(360, Scrolled, 1f);
        // Nine steps back would be 1080 units, far more than the 360 there are. Unlike a drag, the
        // wheel mustn't pull the content beyond the edge even for a frame.
        for (int i = 0; i < 9; i++) Pointer.Wheel(new(0, 1));
        for (int i = 0; i < 60; i++)
        {
            stage.Frames();
            Assert.True(Scrolled >= 0);
        }
        Assert.Equal(0, Scrolled);
    }

    [Fact]
    public void Listeners_hear_of_every_move_once_a_frame()
    {
        List<Vector2> heard = [];
        list.Scrolled += heard.Add;
        stage.Frames(2);
        Assert.Empty(heard);
        content.Offset = new(0, 100);
        // Two changes before a frame give one call, with the last position: 400 of 1600 is a
        // quarter of the way, so the rate is 0.75.
        content.Offset = new(0, 400);
        stage.Frames(2);
        Assert.Equal(0.75f, Assert.Single(heard).Y, 0.001f);
        list.Rate = new(0, 0);
        stage.Frames(2);
        Assert.Equal(0, heard[^1].Y);
        Assert.Equal(Whole - Visible, Scrolled);
        content.Height = 300; // now all of the content fits, so it goes back to the top
        stage.Seconds(1);
        Assert.Equal(0, Scrolled);
        // With nothing to scroll, the rate reads as the top.
        Assert.Equal(1, list.Rate.Y);
    }

    sealed class Counted : Drawable
    {
        public int Draws;
        protected internal override void Draw(SKCanvas canvas, SKRect box) => Draws++;
    }

    [Fact]
    public void Rows_out_of_sight_are_not_drawn()
    {
        foreach (var row in content.Children) row.Add(new SceneObject("face", 50, 50) { new Counted() });
        // At offset 800 the view shows rows 8 to 11. The limits leave room for a few neighbours,
        // but not for all twenty.
        list.Rate = new(0, 0.5f);
        stage.Frames();
        using var picture = stage.Picture();
        Assert.InRange(content.All<Counted>().Sum(face => face.Draws), 4, 8);
    }

    [Fact]
    public void A_drag_across_moves_the_swiper_around()
    {
        var pages = new SceneObject("pages", 1200, Visible);
        var swiper = new ScrollView(pages) { Horizontal = true, Vertical = false };
        var frame = new SceneObject("swiper", 600, Visible) { swiper, pages };
        screen.Add(frame);
        list.Owner.SetParent(pages);
        stage.Frames();
        // The movement is 200 across and 50 up, so the outer, horizontal view takes it although
        // the press was on a row of the inner one.
        stage.Drag(new(-1, 0), new(1, 0.5f), release: false);
        Assert.InRange(pages.X, 170, 200);
        Assert.Equal(0, Scrolled);
        Pointer.Release(default);
        // Disabling the swiper also ends its flight, so the page keeps its place during the next
        // drag.
        swiper.Enabled = false;
        float page = pages.X;
        stage.Drag(new(0, -1), new(0, 1), release: false);
        Assert.Equal(page, pages.X);
        Assert.InRange(Scrolled, 170, 200);
        Assert.Empty(taps);
    }

    [Fact]
    public void A_hidden_row_can_be_shown_and_reached_by_key()
    {
        list.Reveal(content.Children[10], atOnce: true);
        // Row 10 ends at 1100, so it is brought to the lower edge of the view with 12 units to
        // spare.
        Assert.Equal(1100 - Visible + 12, Scrolled, 0.1f);
        // Row 9 is already in view, so nothing moves.
        list.Reveal(content.Children[9], atOnce: true);
        Assert.Equal(1100 - Visible + 12, Scrolled, 0.1f);
        list.Rate = new(0, 1);
        list.Reveal(content.Children[15]);
        stage.Seconds(1);
        Assert.True(list.Shows(content.Children[15]));
        list.Rate = new(0, 1);
        // Seven presses go from row 0 to row 6, which lies at 600 to 700, below the first view.
        // The focus must bring it into sight.
        for (int i = 0; i < 7; i++) stage.Press(Key.Tab);
        stage.Seconds(1);
        stage.Press(Key.Enter);
        Assert.Equal(["row 6"], taps);
        Assert.True(list.Shows(content.Children[6]));
    }

    /// <summary>The list goes on below the bar. Its content ends high enough to be scrolled above the bar.</summary>
    [Fact]
    public void Tab_reaches_rows_that_a_bar_covers()
    {
        // The content grows downwards and the rows stay. At the new end, 2120 - 400 = 1720, the
        // last row ends 280 below the top of the view, just where the bar begins.
        content.Height += 120;
        screen.Add(new SceneObject("bar", Visible, 120) { Offset = new(0, 60 - Visible / 2) });
        screen.Children[^1].Add(new TouchArea());
        foreach (var row in content.Children)
        {
            stage.Press(Key.Tab);
            stage.Seconds(0.5);
            stage.Press(Key.Enter);
            // Asking what lies under the row's centre shows that the bar doesn't cover it, which
            // the tap by key alone wouldn't.
            Assert.Same(row, Pointer.ObjectAt(row.WorldCenter));
        }
        Assert.Equal(content.Children.Select(row => row.Name), taps);
    }
}
