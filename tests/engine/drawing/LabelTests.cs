using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class LabelTests
{
    [Fact]
    public void ALabelTellsWhenItsBoxIsTooSmall()
    {
        var label = new Label("Do you want to leave your team?", new(27));
        var size = label.PreferredSize;
        var o = new SceneObject("text", size.X, size.Y) { label };
        Assert.False(label.Overflows);
        o.Width = size.X / 2;
        Assert.True(label.Overflows);
        o.Height = label.PreferredHeight(o.Width);
        Assert.False(label.Overflows);
        label.Text += " Really?";
        o.Width = size.X / 4;
        Assert.True(label.Overflows);
    }

    [Theory, InlineData(200, 60), InlineData(0, 0)]
    public void ALabelIsDrawnInTheMiddleOfItsBox(float width, float height)
    {
        var stage = new Stage(640, 1136);
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new SceneObject("text", width, height) { new Label("88", new(50)) { Color = SKColors.Red } });
        screen.SetParent(null);
        using var picture = SKBitmap.FromImage(stage.Picture());
        var red = new List<(int X, int Y)>();
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
                if (picture.GetPixel(x, y) == SKColors.Red) red.Add((x, y));
        Assert.InRange(red.Average(p => p.X), 315, 325);
        Assert.InRange(red.Average(p => p.Y), 563, 573);
    }
}
