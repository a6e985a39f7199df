using SkiaSharp;

namespace Zephra;

/// <summary>
/// A round spot as wide as its box that runs from one colour in the middle to another at the rim; with a hole it's a ring.
/// </summary>
public sealed class PlaneRoundSpotObject(SKColor innerColor, SKColor outerColor, float innerRadius = 0) : Drawable
{
    readonly SKPaint paint = new() { IsAntialias = true };
    float radius;

    /// <summary>Setting it makes an even spot.</summary>
    public SKColor Color { get => innerColor; set => SetColors(value, value); }

    /// <summary>Makes a spot that fades away towards its rim.</summary>
    public SKColor ColorOuterBlur { get => innerColor; set => SetColors(value, value.WithAlpha(0)); }

    void SetColors(SKColor inner, SKColor outer)
    {
        (innerColor, outerColor) = (inner, outer);
        radius = 0;
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        canvas.Translate(box.MidX, box.MidY);
        if (radius != box.Width / 2) Build(box.Width / 2);
        canvas.DrawCircle(0, 0, (radius + innerRadius) / 2, paint);
        canvas.Translate(-box.MidX, -box.MidY);
    }

    void Build(float outerRadius)
    {
        radius = outerRadius;
        paint.Shader?.Dispose();
        float[] places = [innerRadius / radius, 1];
        paint.Shader = SKShader.CreateRadialGradient(default, radius, [innerColor, outerColor], places, SKShaderTileMode.Clamp);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = radius - innerRadius;
    }
}
