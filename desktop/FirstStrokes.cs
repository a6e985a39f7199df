using SkiaSharp;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// Warms up the graphics card. Its driver compiles a shader for each kind of drawing when the game first uses it. This takes some
/// milliseconds, and a new page may need six shaders. So the game draws one kind after another into an offscreen surface, in the first
/// frames that have time left.
/// </summary>
sealed class FirstStrokes : IDisposable
{
    const int Size = 16;

    /// <summary>A font size in canvas units for which letters need another shader than small letters.</summary>
    const float LargeText = 40;

    /// <summary>Colours that need shaders of their own: white, any other colour, and a transparent one.</summary>
    static readonly SKColor white = SKColors.White, other = SKColors.Gray, faded = SKColors.White.WithAlpha(128);

    static readonly SKRect box = new(0, 0, 4, 4);
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly SKSurface? target;
    readonly SKImage picture = Renderer.Keep(SKImage.FromBitmap(new(Size, Size)));
    readonly Queue<Action<SKCanvas>> kinds;

    public FirstStrokes(GRContext gpu, SKSurfaceProperties letters)
    {
        target = SKSurface.Create(gpu, budgeted: true, new SKImageInfo(Size, Size, SKColorType.Rgba8888), letters);
        var tint = SKColorFilter.CreateBlendMode(SKColors.Red, SKBlendMode.Modulate);
        var flat = SKColorFilter.CreateBlendMode(SKColors.Red, SKBlendMode.SrcIn);
        var grey = SKColorFilter.CreateColorMatrix([0.5f, 0, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0, 0.5f, 0]);
        SKShader two = Gradient(SKColors.White, SKColors.Black), three = Gradient(SKColors.White, SKColors.Red, SKColors.Black);
        kinds = new(
        [
            Text(), Clipped(Sliced), // the loading screen needs these
            Shifted(Picture(white)), Picture(other, tint), Shifted(Picture(white, tint)), Shifted(Picture(faded, tint)),
            Shifted(Picture(faded, flat)), Picture(other, grey), Shifted(Picture(other, grey)), Clipped(Text()),
            Box(), Shifted(Box()), Box(two), Shifted(Box(picture.ToShader())), Round(), Round(two), Round(three), Ring, Dashes, Scattered,
            Picture(faded), Shifted(Box(picture.ToShader(), white)), Shifted(Box(picture.ToShader(), faded)),
            Rounded(Shifted(Picture(white))), Rounded(Sliced), Rounded(Text()), Rounded(Text(LargeText)),
        ]);
    }

    public void Next()
    {
        if (target == null || !kinds.TryDequeue(out var draw)) return;
        target.Canvas.Save();
        target.Canvas.Scale(2);
        draw(target.Canvas);
        target.Canvas.Restore();
    }

    public void Dispose()
    {
        target?.Dispose();
        picture.Dispose();
    }

    static SKPaint Paint(SKColor color, SKColorFilter? filter = null, SKShader? shader = null) =>
        new() { IsAntialias = true, Color = color, ColorFilter = filter, Shader = shader };

    Action<SKCanvas> Picture(SKColor color, SKColorFilter? filter = null) =>
        canvas => canvas.DrawImage(picture, box, smooth, Paint(color, filter));

    void Sliced(SKCanvas canvas) => canvas.DrawImageNinePatch(picture, new(4, 4, 8, 8), box, SKFilterMode.Linear, Paint(other));

    void Scattered(SKCanvas canvas) =>
        canvas.DrawAtlas(picture, [box], [new(1, 0, 0, 0)], [SKColors.Red], SKBlendMode.Modulate, smooth, Paint(white));

    static Action<SKCanvas> Text(float size = 6) => canvas => new Paragraph("8", new(Size: size)).Draw(canvas, box);

    static Action<SKCanvas> Box(SKShader? shader = null, SKColor? color = null) =>
        canvas => canvas.DrawRect(box, Paint(color ?? other, shader: shader));

    static Action<SKCanvas> Round(SKShader? shader = null) => canvas => canvas.DrawRoundRect(box, 1, 1, Paint(other, shader: shader));

    static void Ring(SKCanvas canvas)
    {
        using var line = Paint(other);
        line.IsStroke = true;
        canvas.DrawRoundRect(box, 1, 1, line);
    }

    static void Dashes(SKCanvas canvas)
    {
        using var line = Paint(other);
        line.IsStroke = true;
        line.PathEffect = SKPathEffect.CreateDash([1, 1], 0);
        canvas.DrawLine(0, 1, 4, 1, line);
    }

    /// <summary>Shifts a drawing by a fraction of a pixel.</summary>
    static Action<SKCanvas> Shifted(Action<SKCanvas> draw) => canvas =>
    {
        canvas.Translate(0.2f, 0.2f);
        draw(canvas);
    };

    static Action<SKCanvas> Clipped(Action<SKCanvas> draw) => canvas =>
    {
        canvas.ClipRect(new(0.2f, 0.2f, 3.7f, 3.7f), antialias: true);
        draw(canvas);
    };

    /// <summary>Cuts off a drawing at round corners, as in a list.</summary>
    static Action<SKCanvas> Rounded(Action<SKCanvas> draw) => canvas =>
    {
        using var corners = new SKRoundRect();
        corners.SetNinePatch(new(0.2f, 0.2f, 3.7f, 3.7f), 1, 1.1f, 1.2f, 1.3f);
        canvas.ClipRoundRect(corners, antialias: true);
        draw(canvas);
    };

    static SKShader Gradient(params SKColor[] colors) => SKShader.CreateLinearGradient(default, new(0, 4), colors, SKShaderTileMode.Clamp);
}
