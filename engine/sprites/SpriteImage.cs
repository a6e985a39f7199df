using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>The pixels of a sprite for the window's size, where it's shown so many times as large as drawn.</summary>
sealed class SpriteImage(string name, Vector2 size, float times = 1)
{
    sealed record Pixels(SKImage Image, float Scale);

    /// <summary>In square units; smaller pictures are drawn as quickly as they are read.</summary>
    const float AreaWorthKeeping = 200 * 200;

    /// <summary>Two games with the lobby between them.</summary>
    const int ScreensToWait = 4;

    static int made;

    Pixels? shown, next;
    float ordered;
    int? seen;

    /// <summary>The number of pictures made beside the frame so far. The next frame shows the newest ones.</summary>
    public static int Made => made;

    public override string ToString() => $"the sprite \"{name}\"";

    float Scale => Sprites.Scale * times;

    public bool IsMade => shown != null || next != null;

    /// <summary>Until the right pixels are ready there are those for another size of the window, or none.</summary>
    public SKImage? Current
    {
        get
        {
            seen = Sprites.Turns;
            float scale = Scale;
            if (shown?.Scale != scale)
            {
                if (Sprites.Immediate) Show(Make(scale));
                else if (Interlocked.Exchange(ref next, null) is { } made) Show(made);
                else Order(scale);
            }
            return shown?.Image;
        }
    }

    public void Prepare()
    {
        if (shown == null && !Sprites.Immediate) SpriteWorkshop.Prepare(this);
    }

    /// <summary>What was prepared waits until it has been seen.</summary>
    public void LetGo()
    {
        if (shown == null || seen is not { } last || Sprites.Turns - last <= ScreensToWait) return;
        shown.Image.Dispose();
        shown = null;
    }

    /// <summary>So that the page which is the first to draw it needn't.</summary>
    public void ShowPrepared()
    {
        if (shown == null && Interlocked.Exchange(ref next, null) is { } made) Show(made);
    }

    void Show(Pixels pixels)
    {
        shown?.Image.Dispose();
        shown = pixels with { Image = Renderer.Keep(pixels.Image) };
        ordered = 0;
    }

    void Order(float scale)
    {
        if (ordered == scale) return;
        ordered = scale;
        SpriteWorkshop.Order(this);
    }

    /// <summary>
    /// Called by the workshop, beside the frame, as is the next method. An image that was ordered twice may be done by now.
    /// </summary>
    internal void MakeOrdered()
    {
        if (ordered is not 0 and var scale) MakeAside(scale);
    }

    internal void MakePrepared()
    {
        if (shown == null && next == null && ordered == 0) MakeAside(Scale);
    }

    /// <summary>Large pictures may lie on the disk.</summary>
    void MakeAside(float scale)
    {
        using var bitmap = Blank(scale);
        byte[] source = Source;
        bool isLarge = times == 1 && size.X * size.Y >= AreaWorthKeeping;
        bool isKept = isLarge && PixelStore.Read(name, source, bitmap.GetPixelSpan());
        if (!isKept) Draw(bitmap, source);
        Interlocked.Exchange(ref next, Finish(bitmap, scale))?.Image.Dispose();
        Interlocked.Increment(ref made);
        if (isLarge && !isKept) PixelStore.Write(name, source, bitmap.GetPixelSpan());
    }

    Pixels Make(float scale)
    {
        using var bitmap = Blank(scale);
        Draw(bitmap, Source);
        return Finish(bitmap, scale);
    }

    byte[] Source => Resources.Bytes($"art/sprites/{name}.svg") ?? throw new FileNotFoundException($"there is no drawing of \"{name}\"");

    SKBitmap Blank(float scale) => new((int)MathF.Ceiling(size.X * scale), (int)MathF.Ceiling(size.Y * scale));

    void Draw(SKBitmap bitmap, byte[] source)
    {
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(); // a damaged file may have left something
        canvas.Scale(bitmap.Width / size.X, bitmap.Height / size.Y);
        SvgDrawing.Draw(canvas, new MemoryStream(source));
    }

    public void Paint(SKCanvas canvas) => SvgDrawing.Draw(canvas, new MemoryStream(Source));

    static Pixels Finish(SKBitmap bitmap, float scale)
    {
        bitmap.SetImmutable(); // so that the image shares the pixels
        return new(SKImage.FromBitmap(bitmap), scale);
    }
}
