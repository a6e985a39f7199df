/*
 * Checks on tiny bitmaps that KzTool lays pictures out in a grid, makes pixels opaque and trims
 * empty edges.
 */
using SkiaSharp;

namespace Zephra.Game.Tests;

public sealed class KzToolTests
{
    static SKBitmap Filled(int width, int height, SKColor color)
    {
        var bitmap = new SKBitmap(width, height);
        bitmap.Erase(color);
        return bitmap;
    }

    [Fact]
    public void Pictures_are_merged_into_cells_and_trimmed()
    {
        var target = Filled(4, 4, SKColors.Green);
        // The four cells are filled row by row: blank, blue, blank, red. Pixels 6 to 10 span the
        // end of row 1 and most of row 2.
        KzTool.MergeTexture2D(target, [new(1, 1), Filled(3, 3, SKColors.Blue), new(1, 1), Filled(1, 1, SKColors.Red)], 2, 2);
        Assert.Equal([SKColors.Blue, SKColors.Blue, SKColors.Empty, SKColors.Empty, SKColors.Red], target.Pixels[6..11]);
        var trimmed = KzTool.Trim(target)!;
        Assert.Equal((2, 4), (trimmed.Width, trimmed.Height));
        KzTool.ConvertToNonTransparent(target);
        Assert.All(target.Pixels, pixel => Assert.Equal(255, pixel.Alpha));
        Assert.Null(KzTool.Trim(Filled(2, 2, SKColors.Transparent)));
    }
}
