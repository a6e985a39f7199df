/*
 * Checks how sprites are found by name, how tables of sprites come and go, and how sprites look
 * when drawn. The drawing tests go through Picture, which draws one sprite into a new bitmap, and
 * then compare single pixels or averages. The tables are static and shared with other tests, so
 * whatever a test adds or removes it also has to undo.
 */
using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class SpriteTests
{
    /// <summary>
    /// The view gets the size of the canvas first, so that the result doesn't depend on the view an
    /// earlier test has left. The caller disposes the bitmap.
    /// </summary>
    static SKBitmap Picture(Sprite sprite, int width, int height, SKColor? tint = null, SpriteBlend blend = SpriteBlend.Normal)
    {
        View.Resize((int)Canvas.Width, (int)Canvas.Height);
        var picture = new SKBitmap(width, height);
        using var canvas = new SKCanvas(picture);
        sprite.Draw(canvas, new(0, 0, width, height), tint, blend);
        return picture;
    }

    [Fact]
    public void Odd_spellings_and_other_names_are_found()
    {
        Assert.Equal("brick_ firecracker_brick", Sprites.Find("brick_ firecracker_brick")!.Name);
        // Both spellings must lead to the same object, not to two equal ones.
        Assert.Same(Sprites.Find("icon_mothersdaypass"), Sprites.Find("icon_mother'sdaypass"));
    }

    [Fact]
    public void A_missing_sprite_is_logged_once()
    {
        using var log = new LogRecorder();
        for (int i = 0; i < 3; i++) Assert.Null(Sprites.Find("no such picture"));
        Assert.Single(log.Entries);
    }

    [Fact]
    public void A_table_can_go_and_come_back()
    {
        // The picture is made while the table is there, and it must keep its sprite after the name
        // is gone.
        var shown = new Picture("obj_ball");
        Sprites.Remove(Sprites.Table);
        Assert.Null(Sprites.Find("obj_ball"));
        Assert.NotNull(shown.Sprite);
        // Other tests need this table, so it has to be added again.
        Sprites.Add(Sprites.Table);
        Assert.NotNull(Sprites.Find("obj_ball"));
    }

    [Fact]
    public void A_table_takes_only_its_own_pictures_away()
    {
        var ball = Sprites.Find("obj_ball");
        string usual = Resources.Root;
        Resources.Root = Directory.CreateTempSubdirectory("zephra").FullName;
        // The first row tries to give the existing name obj_ball another picture, and the second
        // adds a new name for the old ball. The existing name must win, or new_ball and obj_ball
        // would change.
        File.WriteAllText(Path.Combine(Resources.Root, "more.tsv"), "name\nobj_ball\tobj_brick_1\nnew_ball\tobj_ball\n");
        Sprites.Add("more.tsv");
        Assert.Same(ball, Sprites.Find("new_ball"));
        Directory.Delete(Resources.Root, recursive: true);
        Resources.Root = usual;
        // The file is already deleted and the root is back, so removing a table must work without
        // reading it again.
        Sprites.Remove("more.tsv");
        Assert.Same(ball, Sprites.Find("obj_ball"));
        Assert.Null(Sprites.Find("new_ball"));
    }

    [Fact]
    public void Borders_keep_their_shape_in_a_large_box_and_shrink_together_in_a_small_one()
    {
        var badge = Sprites.Find("ui_badge")!;
        using var wide = Picture(badge, 90, 30);
        using var own = Picture(badge, 30, 30);
        using var tiny = Picture(badge, 60, 15);
        for (int y = 0; y < 30; y++)
            for (int x = 0; x < 14; x++)
            {
                Assert.Equal(own.GetPixel(x, y), wide.GetPixel(x, y));
                // The right border is compared from the outside in: for x = 0, column 29 of the
                // small box with column 89 of the wide one.
                Assert.Equal(own.GetPixel(29 - x, y), wide.GetPixel(89 - x, y));
            }
        // At half the size, the round part of the corner ends after 7 pixels instead of 14.
        Assert.Equal(0, tiny.GetPixel(0, 0).Alpha);
        // Columns 8 and 51 both lie between the halved borders, which end at 7 and begin again at
        // 53, so they must have the same colour.
        Assert.Equal(tiny.GetPixel(8, 1), tiny.GetPixel(51, 1));
    }

    [Fact]
    public void Tint_multiplies_and_a_flat_sprite_shows_only_its_outline()
    {
        var brick = Sprites.Find("obj_brick_1")!;
        using var plain = Picture(brick, 68, 50);
        using var red = Picture(brick, 68, 50, SKColors.Red);
        using var flat = Picture(brick, 68, 50, SKColors.White, SpriteBlend.Flat);
        // Multiplying by red keeps the red part and makes green and blue 0: (200, 120, 80) would
        // become (200, 0, 0).
        Assert.Equal(new SKColor(plain.GetPixel(34, 25).Red, 0, 0), red.GetPixel(34, 25));
        Assert.Equal(SKColors.White, flat.GetPixel(34, 25));
        // A flat sprite takes its colour from the tint but its transparency from the picture, as
        // the corner shows.
        Assert.Equal(plain.GetPixel(0, 0).Alpha, flat.GetPixel(0, 0).Alpha);
    }

    /// <summary>The picture looks as if it were drawn for this size alone.</summary>
    [Theory]
    [InlineData("obj_ball_moon", 96)]
    [InlineData("img_pinwheel", 50)]
    public void A_picture_is_sharp_however_large_it_is_shown(string name, int size)
    {
        var sprite = Sprites.Find(name)!;
        using var shown = Picture(sprite, size, size);
        using var exact = new SKBitmap(size, size);
        // Paint draws straight at the wanted size and serves as the measure. The canvas is
        // disposed before the pixels are read.
        using (var canvas = new SKCanvas(exact)) sprite.Paint(canvas, new(0, 0, size, size));
        double difference = shown.Pixels.Zip(exact.Pixels).Average(pair => Math.Abs(pair.First.Green - pair.Second.Green));
        // An average of 2 out of 255 leaves room for slightly different edges, but not for a
        // blurred picture.
        Assert.InRange(difference, 0, 2);
    }

    [Fact]
    public void A_turned_picture_looks_the_same_where_it_reaches_over_the_edge()
    {
        // Turned by 30 degrees, the square reaches 170 * (cos 30° + sin 30°), or about 232, from
        // its middle. That fits into 250 but goes far beyond 100. The middles are 150 apart, hence
        // the offset below.
        using var whole = Turned(500, middle: 250);
        using var cut = Turned(200, middle: 100);
        for (int y = 0; y < 200; y++)
            for (int x = 0; x < 200; x++)
                Assert.InRange(whole.GetPixel(x + 150, y + 150).Alpha - cut.GetPixel(x, y).Alpha, -9, 9);

        static SKBitmap Turned(int size, float middle)
        {
            var picture = new SKBitmap(size, size);
            using var canvas = new SKCanvas(picture);
            // The origin moves before the turn, so that the picture turns around its own middle.
            canvas.Translate(middle, middle);
            canvas.RotateDegrees(30);
            Sprites.Find("fx_rays")!.Draw(canvas, new(-170, -170, 170, 170), new SKColor(255, 255, 255, 200));
            return picture;
        }
    }
}
