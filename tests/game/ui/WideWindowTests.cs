/*
 * Checks in windows of different shapes that things reach the edges or stay outside them. The
 * constructor lays a white curtain over the screen, so that whatever a test adds stands out
 * against it. The tests let the stage run, take its picture, and measure the share of dark pixels
 * or count the colours.
 */
using SkiaSharp;

namespace Zephra.Game.Tests;

/// <summary>Objects that cover the screen, or move out of it, have to reach the edges of a wide window, too.</summary>
public sealed class WideWindowTests
{
    readonly Stage stage = new(2560, 1080);

    public WideWindowTests()
    {
        var white = Canvas.Screen("white", 0);
        white.Add(new Curtain { Color = SKColors.White });
        white.SetParent(null);
    }

    /// <summary>The share of dark pixels in the window's middle row, from 0 to 1.</summary>
    double Dark
    {
        get
        {
            using var picture = SKBitmap.FromImage(stage.Picture());
            // White has a red value of 255 and black has 0, so 128 parts them. With 640 dark
            // pixels of 2560 the result is 0.25; without the cast, the division of whole numbers
            // would give 0.
            return Enumerable.Range(0, picture.Width).Count(x => picture.GetPixel(x, picture.Height / 2).Red < 128) / (double)picture.Width;
        }
    }

    [Fact]
    public void A_spotlight_closes_over_all_of_it_and_leaves_nothing_dark()
    {
        var spotlight = new SpotlightTransition(2);
        spotlight.TransitionOut(null!).Forget();
        stage.Seconds(0.98);
        // The tolerance of 0.05 lets 128 of the 2560 pixels be light here. After the way back, not
        // one may be dark.
        Assert.Equal(1, Dark, 0.05);
        stage.Seconds(0.1);
        spotlight.TransitionIn(null!).Forget();
        stage.Seconds(0.98);
        Assert.Equal(0, Dark);
    }

    [Theory]
    [InlineData(1536, 2048, true)]
    [InlineData(800, 1280, false)]
    public void The_races_track_goes_on_beside_its_card_where_there_is_room(int width, int height, bool isRoom)
    {
        // Replaces the wide window by an upright one. A width of 1536 to a height of 2048 is 0.75
        // and leaves room beside the card; 800 to 1280 is 0.625 and leaves none, so the picture
        // has a single colour.
        View.Resize(width, height);
        var race = Canvas.Screen("race", 1);
        race.Put(new("courts") { new RaceCourts() }, 60, 298, RaceTrack.Width, RaceTrack.Height);
        race.SetParent(null);
        using var picture = SKBitmap.FromImage(stage.Picture());
        Assert.Equal(isRoom, picture.Pixels.Distinct().Count() > 1);
    }

    [Fact]
    public void A_popup_slides_in_from_outside()
    {
        var body = new SceneObject("body", 400, 400) { new PlaneMeshObject(SKColors.Black) };
        var slide = new SlideAnimation(body) { InDirection = SlideAnimation.DIRECTION.LEFT };
        var popup = Canvas.Screen("popup", 5);
        popup.Add(slide);
        popup.Add(body);
        popup.SetParent(null);
        slide.AnimationIn().Forget();
        Assert.Equal(0, Dark);
        stage.Seconds(1);
        // This is 256 to 512 of the 2560 pixels: the body has come in, but doesn't fill the row.
        Assert.InRange(Dark, 0.1, 0.2);
    }
}
