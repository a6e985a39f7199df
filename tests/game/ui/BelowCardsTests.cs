using SkiaSharp;

namespace Zephra.Game.Tests;

public sealed class BelowCardsTests
{
    /// <summary>Makes the game draw everything anew in each frame, instead of keeping pictures of objects that stand still.</summary>
    sealed class Restless : Drawable
    {
        protected override void Draw(SKCanvas canvas, SKRect box) { }
    }

    static byte[] Pixels(Stage stage)
    {
        using var picture = stage.Picture();
        using var pixels = SKBitmap.FromImage(picture);
        return pixels.Bytes;
    }

    /// <summary>
    /// The game keeps pictures of objects that stand still, and doesn't draw objects behind a card. The player mustn't see a difference.
    /// </summary>
    [Theory]
    [InlineData("pause")]
    [InlineData("revival")]
    [InlineData("result")]
    [InlineData("ballinfo")]
    [InlineData("pass")]
    public void A_card_and_what_is_around_it_look_as_if_all_were_drawn_in_each_frame(string screen)
    {
        var stage = new Stage(320, 568);
        Startup.Register();
        Gallery.Find(screen)!.Show(stage);
        for (int i = 0; i < 60; i++)
        {
            stage.Frames();
            var shown = Pixels(stage);
            if (i % 12 != 11) continue;
            var drawnAnew = Canvas.Screen("restless", int.MinValue);
            drawnAnew.Add(new Restless());
            drawnAnew.SetParent(null);
            Assert.Equal(Pixels(stage), shown);
            drawnAnew.DestroyNow();
        }
    }
}
