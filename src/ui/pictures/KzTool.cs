using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Works on the pixels of bitmaps.</summary>
public static class KzTool
{
    static readonly SKPaint replacing = new() { BlendMode = SKBlendMode.Src };

    public static Vector2 GetScreenPixelSize() => View.Window;

    /// <summary>Converts a value of the form 0xAARRGGBB.</summary>
    public static SKColor UIntToColor(uint value) => value;
    public static uint ColorToUInt(SKColor color) => (uint)color;

    public static SKBitmap CreateDummyTexture(int width, int height, SKColor color)
    {
        var texture = new SKBitmap(width, height);
        texture.Erase(color);
        return texture;
    }

    /// <summary>Draws several bitmaps into one, row by row from the upper left corner, each stretched to its cell.</summary>
    public static void MergeTexture2D(SKBitmap target, IReadOnlyList<SKBitmap> textures, int xCount, int yCount)
    {
        using var canvas = new SKCanvas(target);
        int width = target.Width / xCount, height = target.Height / yCount;
        for (int i = 0; i < textures.Count; i++)
            canvas.DrawBitmap(textures[i], SKRect.Create(i % xCount * width, i / xCount * height, width, height),
                new SKSamplingOptions(), replacing);
    }

    public static void ConvertToNonTransparent(SKBitmap texture) =>
        texture.Pixels = Array.ConvertAll(texture.Pixels, pixel => pixel.WithAlpha(255));

    /// <summary>Returns a copy without the transparent edges, or null if nothing is visible.</summary>
    public static SKBitmap? Trim(SKBitmap texture)
    {
        var seen = SKRectI.Empty;
        for (int y = 0; y < texture.Height; y++)
            for (int x = 0; x < texture.Width; x++)
            {
                if (texture.GetPixel(x, y).Alpha == 0) continue;
                var pixel = SKRectI.Create(x, y, 1, 1);
                seen = seen.IsEmpty ? pixel : SKRectI.Union(seen, pixel);
            }
        var trimmed = new SKBitmap();
        return texture.ExtractSubset(trimmed, seen) ? trimmed.Copy() : null;
    }
}
