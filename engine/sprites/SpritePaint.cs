/*
 * Sets up one shared paint for a tint and blend, and changes it only when either differs from the
 * previous call. The next call may alter the returned paint, so draw with it before then.
 */
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>The paint that all sprites share. A colour filter is cached for each tint.</summary>
static class SpritePaint
{
    const int MaxFilters = 256;

    public static readonly SKSamplingOptions Sampling = new(SKFilterMode.Linear);

    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly Dictionary<(SKColor, SKBlendMode), SKColorFilter> filters = [];
    /// <summary>
    /// White and Normal match a new paint, which has no filter and blends with SrcOver.
    /// </summary>
    static SKColor lastTint = SKColors.White;
    static SpriteBlend lastBlend;

    /// <summary>Returns the paint for a tint, or null if nothing would be visible.</summary>
    public static SKPaint? Of(SKColor tint, SpriteBlend blend)
    {
        if (tint.Alpha == 0) return null;
        if (tint == lastTint && blend == lastBlend) return paint;
        // Only the alpha goes here. The filter gets the opaque tint, so a fade from alpha 255 to 1
        // needs just one filter.
        paint.Color = SKColors.White.WithAlpha(tint.Alpha);
        paint.BlendMode = blend == SpriteBlend.Add ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        paint.ColorFilter = Filter(tint.WithAlpha(255), blend == SpriteBlend.Flat ? SKBlendMode.SrcIn : SKBlendMode.Modulate);
        lastTint = tint;
        lastBlend = blend;
        return paint;
    }

    static SKColorFilter? Filter(SKColor tint, SKBlendMode mode)
    {
        if (tint == SKColors.White && mode == SKBlendMode.Modulate) return null;
        if (filters.TryGetValue((tint, mode), out var known)) return known;
        if (filters.Count == MaxFilters)
        {
            // The paint may still hold one of these, but Of replaces it before returning.
            foreach (var old in filters.Values) old.Dispose();
            filters.Clear();
        }
        return filters[(tint, mode)] = SKColorFilter.CreateBlendMode(tint, mode);
    }
}
