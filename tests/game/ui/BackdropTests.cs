/*
 * Checks the sky behind the pages by the colours of single pixels, mostly in the corners of the
 * window. The tests cover windows of several shapes, the passing from one sky to another in view
 * or hidden, and the curtain that catches taps. Most begin with a stage of a given size, as the
 * view takes its measures from it.
 */
using System.Numerics;
using SkiaSharp;

namespace Zephra.Game.Tests;

public sealed class BackdropTests
{
    static Stage Begin(int width, int height)
    {
        var stage = new Stage(width, height);
        World.Keep(Backdrop.Build());
        stage.Frames();
        return stage;
    }

    /// <summary>
    /// The order is top left, top right, bottom left, bottom right, so index 2 in the tests below
    /// is the bottom left.
    /// </summary>
    static SKColor[] Corners(Stage stage)
    {
        using var picture = stage.Picture();
        using var pixels = SKBitmap.FromImage(picture);
        int right = pixels.Width - 1, bottom = pixels.Height - 1;
        return [pixels.GetPixel(0, 0), pixels.GetPixel(right, 0), pixels.GetPixel(0, bottom), pixels.GetPixel(right, bottom)];
    }

    [Theory]
    [InlineData(320, 568)]
    [InlineData(960, 270)]
    [InlineData(300, 600)]
    public void The_sky_fills_windows_of_any_shape(int width, int height)
    {
        var stage = Begin(width, height);
        foreach (var sky in (Sky[])[Sky.Lobby, Sky.Map, Sky.Play, Sky.PlayHard, Sky.PlayGoldenCup, Sky.GoldenCup, Sky.Race, Sky.Adventure])
        {
            Backdrop.WithoutPage = sky;
            // A corner that the sky doesn't reach would lack blue; more than 30 is taken as
            // painted.
            Assert.All(Corners(stage), corner => Assert.True(corner.Blue > 30, $"{sky.Name}: {corner}"));
        }
    }

    /// <summary>The old picture of the sky has to fill the window, as a new one takes a moment to paint.</summary>
    [Theory]
    [InlineData(960, 270)]
    [InlineData(300, 900)]
    public void A_window_that_has_grown_is_full_at_once(int width, int height)
    {
        _ = new Stage(320, 568);
        // Painted while the window is 320 by 568 and drawn only after the resize, so this picture
        // has to reach beyond the window it was made for.
        using var sky = new SkyScene(Sky.Lobby).Paint().Keep();
        View.Resize(width, height);
        using var picture = new SKBitmap(width, height);
        using (var canvas = new SKCanvas(picture))
        {
            // Puts the view's top left corner at pixel 0, 0: a point is first moved by the area's
            // offset and then scaled.
            canvas.Scale(View.Scale);
            canvas.Translate(-View.Area.Left, -View.Area.Top);
            sky.Draw(canvas, 0);
        }
        Assert.All([picture.GetPixel(0, 0), picture.GetPixel(width - 1, height - 1)], corner => Assert.True(corner.Blue > 30, $"{corner}"));
    }

    [Fact]
    public void One_sky_passes_into_the_next()
    {
        var stage = Begin(320, 568);
        var lobby = Corners(stage)[2];
        Backdrop.WithoutPage = Sky.Of(EVENT_TYPE.EASTER);
        // Drawing alone must not move the change on: with no time gone, the corner still has the
        // lobby's colour.
        stage.Picture().Dispose();
        Assert.Equal(lobby, Corners(stage)[2]);
        stage.Seconds(0.15);
        var between = Corners(stage)[2];
        stage.Seconds(0.2);
        var easter = Corners(stage)[2];
        // The ends are moved in by one, so the green must lie strictly between the two skies after
        // 0.15 seconds.
        Assert.InRange(between.Green, lobby.Green + 1, easter.Green - 1);
    }

    [Fact]
    public void A_sky_that_comes_hidden_is_there_at_once()
    {
        var stage = Begin(320, 568);
        var lobby = Corners(stage)[2];
        Backdrop.WithoutPage = Sky.Of(EVENT_TYPE.EASTER);
        // A change in view takes time, but a hidden one must be complete on return. The corner is
        // the same a second later, so nothing fades in afterwards, and NotEqual makes sure that
        // the sky did change.
        Assert.True(Backdrop.ChangeHidden().IsCompleted);
        var easter = Corners(stage)[2];
        stage.Seconds(1);
        Assert.NotEqual(lobby, easter);
        Assert.Equal(easter, Corners(stage)[2]);
    }

    [Fact]
    public void A_curtain_keeps_the_pointer_from_the_whole_window()
    {
        var stage = new Stage(960, 270);
        bool isTapped = false;
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new Curtain());
        screen.Add(new CurtainTap(_ => isTapped = true));
        screen.SetParent(null);
        stage.Frames();
        // Five pixels from the corner of a very wide window, where a curtain only as large as the
        // middle part would miss the tap.
        stage.Tap(View.FromWindow(new Vector2(5)));
        Assert.True(isTapped);
    }
}
