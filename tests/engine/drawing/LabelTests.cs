/*
 * Checks how labels measure, place and update their text. Some tests only ask a label inside a
 * SceneObject for its sizes, others draw it and examine the pixels or the memory used. Where the
 * box has to follow the text, the world must be reset and a frame must pass first, because the new
 * size is set during the frame.
 */
using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class LabelTests
{
    [Fact]
    public void A_label_tells_when_its_box_is_too_small()
    {
        var label = new Label("Do you want to leave your team?", new(27));
        var size = label.PreferredSize;
        var o = new SceneObject("text", size.X, size.Y) { label };
        Assert.False(label.Overflows);
        // The box is still one line high. At 70 % of the width the label copes, at a quarter it no
        // longer does, until the box gets the height that the wrapped text needs.
        o.Width = size.X * 0.7f;
        Assert.False(label.Overflows);
        o.Width = size.X / 4;
        Assert.True(label.Overflows);
        o.Height = label.PreferredHeight(o.Width);
        Assert.False(label.Overflows);
        o.Height /= 5;
        Assert.True(label.Overflows);
    }

    [Theory]
    [InlineData(200, 60)]
    [InlineData(0, 0)]
    public void A_label_is_drawn_in_the_middle_of_its_box(float width, float height)
    {
        var stage = new Stage(640, 1136);
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new SceneObject("text", width, height) { new Label("88", new(50)) { Color = SKColors.Red } });
        screen.SetParent(null);
        using var picture = SKBitmap.FromImage(stage.Picture());
        List<(int X, int Y)> red = [];
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
                if (picture.GetPixel(x, y) == SKColors.Red) red.Add((x, y));
        // The middle of the window is (320, 568), give or take five pixels. If no pure red pixel
        // was drawn, Average throws, so a missing text fails too.
        Assert.InRange(red.Average(p => p.X), 315, 325);
        Assert.InRange(red.Average(p => p.Y), 563, 573);
    }

    [Fact]
    public void Known_numbers_change_at_no_cost()
    {
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        var label = new Label("", new(27) { Outline = SKColors.Black });
        _ = new SceneObject("number", 80, 40) { label };
        // The first round may allocate while the numbers are new; only the second is measured.
        Show(1000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show(1000);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 999); // less than one byte for each number
        Assert.Equal("999", label.Text);
        label.Text = "none";
        // 999 was also the last number set, but the text has changed since, so SetNumber mustn't
        // skip it as already shown.
        label.SetNumber(999);
        Assert.Equal("999", label.Text);

        void Show(int count)
        {
            for (int i = 0; i < count; i++)
            {
                label.SetNumber(i);
                label.Draw(surface.Canvas, new(0, 0, 80, 40));
            }
        }
    }

    [Fact]
    public void A_box_follows_its_text()
    {
        World.Reset();
        var label = new Label("", new(27));
        var box = new SceneObject("text") { label, new FitText(200) };
        box.SetParent(null);
        label.Text = "Short";
        Loop.Frame(0.02);
        Assert.Equal(label.PreferredSize, box.Size);
        label.Text = "Do you want to leave your team?";
        Loop.Frame(0.02);
        Assert.Equal(200, box.Width);
        // PreferredSize is that of the unwrapped text, so its Y is one line: the box must have
        // grown to about two to four lines.
        Assert.InRange(box.Height, label.PreferredSize.Y * 1.9f, label.PreferredSize.Y * 4);
        Assert.False(label.Overflows);
    }

    [Fact]
    public void Links_are_found_where_they_are_drawn()
    {
        var label = new Label("See\nour <link=\"TOS\">terms</link>", new(27) { Align = new(1, 0) });
        var o = new SceneObject("text", 300, 200) { label };
        (o.Position, o.Scale) = (new(50, 80), new(0.5f));
        // At half scale this is (140, -80) in the label's own units, where the box reaches from
        // -150 to 150 and -100 to 100: in the lower line, near the right edge to which the text is
        // aligned.
        Assert.Equal("TOS", label.LinkAt(new(50 + 70, 80 - 40)));
        // This is (140, -50), in the line above the link.
        Assert.Null(label.LinkAt(new(50 + 70, 80 - 25)));
        // This is (20, -80), at the height of the link but left of it.
        Assert.Null(label.LinkAt(new(50 + 10, 80 - 40)));
    }
}
