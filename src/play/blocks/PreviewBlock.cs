using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Draws blocks in miniature, for the preview of a level and for the level editor.</summary>
public static class PreviewBlock
{
    /// <summary>Draws a block around a position on the canvas. The scale is relative to the sprites' own size.</summary>
    public static void Draw(SKCanvas canvas, BlockKind kind, int step, Vector2 middle, float scale)
    {
        foreach (string name in kind.PicturesAt(step))
        {
            if (Sprites.Find(name) is not { } sprite) continue;
            var half = sprite.Native * scale / 2;
            canvas.Save();
            canvas.Translate(middle.X, middle.Y);
            // The firecracker's sprite is upright, but lies at an angle on its brick.
            if (name == "brick_firecracker") canvas.RotateDegrees(60);
            sprite.Draw(canvas, new(-half.X, -half.Y, half.X, half.Y));
            canvas.Restore();
        }
    }
}
