using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>How a block looks in miniature: in the preview of its level and in the level editor.</summary>
public static class PreviewBlock
{
    /// <summary>Around a middle that is measured downwards, as the canvas is; the scale is that of its pictures.</summary>
    public static void Draw(SKCanvas canvas, BlockKind kind, int step, Vector2 middle, float scale)
    {
        foreach (string name in kind.PicturesAt(step))
        {
            if (Sprites.Find(name) is not { } sprite) continue;
            var half = sprite.Native * scale / 2;
            canvas.Save();
            canvas.Translate(middle.X, middle.Y);
            // The firecracker lies on its brick.
            if (name == "brick_firecracker") canvas.RotateDegrees(60);
            sprite.Draw(canvas, new(-half.X, -half.Y, half.X, half.Y));
            canvas.Restore();
        }
    }
}
