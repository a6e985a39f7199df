using SkiaSharp;

namespace Zephra;

/// <summary>A disc whose colour changes from the centre to the rim. With an inner radius it's a ring.</summary>
public sealed class PlaneRoundSpotObject(SKColor innerColor, SKColor outerColor, float innerRadius = 0) : Drawable
{
    readonly SKPaint paint = new() { IsAntialias = true };
    float radius;

    /// <summary>Sets the same colour for the centre and the rim.</summary>
    public SKColor Color { get => innerColor; set => SetColors(value, value); }

    /// <summary>Sets a colour that becomes transparent towards the rim.</summary>
    public SKColor ColorOuterBlur { get => innerColor; set => SetColors(value, value.WithAlpha(0)); }

    void SetColors(SKColor inner, SKColor outer)
    {
        innerColor = inner;
        outerColor = outer;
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
