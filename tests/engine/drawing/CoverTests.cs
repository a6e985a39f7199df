/*
 * Counts how often things below a card are drawn, and looks at pixels to see that the picture is
 * still right. Show builds a board with a red left half and a lime right half, then lays the card
 * over it; each Look renders one picture and reads a pixel from either half. The patches count
 * their own drawings, and their Fingerprint tells the engine whether a kept picture still holds.
 * Counts start at zero when Show lays down the card, so they include only what the test itself
 * looks at.
 */
using SkiaSharp;

namespace Zephra.Engine.Tests;

/// <summary>The screen below a card is drawn as seldom as possible, but always shown in its present state.</summary>
public sealed class CoverTests
{
    sealed class Veil : FullCover
    {
        public bool IsOpaque { get; init; }
        protected internal override bool IsSeen => true;
        protected internal override bool HidesAll => IsOpaque;
        protected internal override int? Fingerprint => 0;
        /// <summary>
        /// Half transparent black is blended over what lies below, so a change of colour there
        /// still shows through.
        /// </summary>
        protected internal override void Draw(SKCanvas canvas, SKRect box) => canvas.DrawColor(new(0x80000000), SKBlendMode.SrcOver);
    }

    sealed class Patch(SKColor color) : Drawable
    {
        public SKColor Color { get; set; } = color;
        public bool IsRestless { get; set; }
        public int Drawn { get; set; }
        /// <summary>
        /// A new colour gives a new value, which makes a kept picture stale; null means that no
        /// picture of this patch may be kept.
        /// </summary>
        protected internal override int? Fingerprint => IsRestless ? null : Color.GetHashCode();

        protected internal override void Draw(SKCanvas canvas, SKRect box)
        {
            Drawn++;
            using var paint = new SKPaint { Color = Color };
            canvas.DrawRect(box, paint);
        }
    }

    readonly Stage stage = new(64, 114);
    readonly Patch left = new(SKColors.Red), right = new(SKColors.Lime);

    /// <summary>
    /// Only after this call do the patches have an owner. Without a card the board stays uncovered.
    /// </summary>
    void Show(SceneObject? card = null)
    {
        var board = Canvas.Screen("board", 0);
        board.Add(new SceneObject("left", 320, 1136) { left });
        board.Add(new SceneObject("right", 320, 1136) { right });
        (left.Owner.X, right.Owner.X) = (-160, 160);
        board.SetParent(null);
        stage.Frames();
        stage.Picture().Dispose(); // drops a picture that another test may have left: without a card, none is kept
        left.Drawn = right.Drawn = 0;
        card?.SetParent(null);
        stage.Frames();
    }

    static SceneObject Card(bool isOpaque = false)
    {
        var card = Canvas.Screen("card", 1);
        card.Add(new Veil { IsOpaque = isOpaque });
        return card;
    }

    (SKColor Left, SKColor Right) Look()
    {
        using var picture = stage.Picture();
        using var pixels = SKBitmap.FromImage(picture);
        return (pixels.GetPixel(16, 50), pixels.GetPixel(48, 50));
    }

    [Fact]
    public void What_stands_still_below_a_card_is_drawn_twice()
    {
        Show(Card());
        var first = Look();
        for (int i = 0; i < 50; i++) Assert.Equal(first, Look());
        // There were 51 pictures, but each patch was drawn only twice.
        Assert.Equal((2, 2), (left.Drawn, right.Drawn));
    }

    [Fact]
    public void What_changes_below_a_card_is_seen_at_once()
    {
        Show(Card());
        for (int i = 0; i < 5; i++) Look();
        foreach (var patch in (Patch[])[right, left])
        {
            var before = Look();
            patch.Color = SKColors.Blue;
            var after = Look();
            // Only the half whose patch turned blue may differ, so a stale picture and a mix-up of
            // the halves both fail.
            Assert.Equal((patch == left, patch == right), (before.Left != after.Left, before.Right != after.Right));
            for (int i = 0; i < 50; i++) Assert.Equal(after, Look());
        }
        left.Owner.Active = false;
        // With the patch gone the black ground is left, and the veil can't darken it further.
        Assert.Equal(SKColors.Black, Look().Left);
    }

    /// <summary>A restless object may look different in each frame. Only the objects below it are kept as a picture.</summary>
    [Fact]
    public void Something_restless_is_drawn_in_each_frame()
    {
        Show(Card());
        right.IsRestless = true;
        for (int i = 0; i < 50; i++) Look();
        // The left patch was added first and so lies below the restless one: it is drawn twice for
        // 50 pictures, the right one each time.
        Assert.Equal((2, 50), (left.Drawn, right.Drawn));
    }

    [Fact]
    public void All_is_drawn_in_each_frame_without_a_card()
    {
        Show();
        for (int i = 0; i < 5; i++) Look();
        Assert.Equal((5, 5), (left.Drawn, right.Drawn));
    }

    [Fact]
    public void What_a_card_hides_is_not_drawn()
    {
        // This veil still paints half transparent; HidesAll alone makes the engine skip the board.
        Show(Card(isOpaque: true));
        Look();
        Assert.Equal((0, 0), (left.Drawn, right.Drawn));
    }
}
