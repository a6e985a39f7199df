/*
 * Draws a PlaneMeshObject of 100 by 100 in the middle of a stage and compares the pixels near its
 * corners with the expected colours. Corners takes a new picture at each read, so a change of
 * Color or Uv shows without calling Show again.
 */
using SkiaSharp;

namespace Zephra.Game.Tests;

public sealed class PlaneMeshTests
{
    readonly Stage stage = new(640, 1136);

    void Show(PlaneMeshObject mesh)
    {
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new SceneObject("mesh", 100, 100) { mesh });
        screen.SetParent(null);
        stage.Frames();
    }

    /// <summary>The colours near the lower left, upper left, lower right and upper right corners.</summary>
    SKColor[] Corners
    {
        get
        {
            using var picture = SKBitmap.FromImage(stage.Picture());
            // Centred on 640 by 1136, the mesh covers x from 270 to 370 and y from 518 to 618, so
            // these pixels lie one inside its edges.
            return [picture.GetPixel(271, 616), picture.GetPixel(271, 519), picture.GetPixel(368, 616), picture.GetPixel(368, 519)];
        }
    }

    /// <summary>
    /// Blending shifts a pixel beside a corner a little. White that lacks 8 in each channel differs
    /// by 24 and still passes.
    /// </summary>
    static bool AreNear(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) < 25;

    [Fact]
    public void Each_corner_has_its_colour()
    {
        SKColor[] colors = [SKColors.Red, SKColors.Blue, SKColors.Lime, SKColors.White];
        var mesh = new PlaneMeshObject(colors[0], colors[1], colors[2], colors[3]);
        Show(mesh);
        Assert.Equal(colors, Corners, AreNear);
        mesh.Color = SKColors.Blue;
        Assert.All(Corners, color => Assert.Equal(SKColors.Blue, color));
    }

    [Fact]
    public void It_shows_a_part_of_its_texture()
    {
        using var quarters = new SKBitmap(2, 2);
        quarters.Pixels = [SKColors.Red, SKColors.Blue, SKColors.Lime, SKColors.White];
        var mesh = new PlaneMeshObject(SKColors.White) { Texture = SKImage.FromBitmap(quarters) };
        Show(mesh);
        // The bitmap has red and blue above lime and white, while Corners starts at the lower
        // left.
        Assert.Equal([SKColors.Lime, SKColors.Red, SKColors.White, SKColors.Blue], Corners, AreNear);
        // The right half and, counted from the top, the upper half: the blue quarter.
        mesh.Uv = new(0.5f, 0, 1, 0.5f);
        Assert.All(Corners, color => Assert.Equal(SKColors.Blue, color, AreNear));
    }
}
