using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// The rendering of a sprite for the current size of the window. The factor `times` is for places that show the sprite larger or smaller
/// than its own size.
/// </summary>
sealed class SpriteImage(string name, Vector2 size, float times = 1)
{
    sealed record Pixels(SKImage Image, float Scale);

    /// <summary>
    /// The smallest area of a sprite that is cached on the disk, in square canvas units. Smaller sprites are rendered as quickly as they
    /// would be read.
    /// </summary>
    const float AreaWorthKeeping = 200 * 200;

    /// <summary>
    /// The number of screen changes for which a rendering is kept without being drawn. Meanwhile, the player can play two levels and return
    /// to the lobby after each.
    /// </summary>
    const int ScreensToWait = 4;

    static int made;

    Pixels? shown, next;

    /// <summary>The scale of the rendering that was ordered and isn't shown yet. 0 if there's none.</summary>
    float ordered;

    /// <summary>The value of <see cref="Sprites.ScreenChanges"/> when the sprite was last drawn.</summary>
    int? seen;

    /// <summary>
    /// The number of renderings made on background threads so far. When it changes, sprites on the screen may look different.
    /// </summary>
    public static int Made => made;

    public override string ToString() => $"the sprite \"{name}\"";

    float Scale => Sprites.Scale * times;

    public bool IsMade => shown != null || next != null;

    /// <summary>The rendering for the window's current size. Until it's ready, this is the rendering for the last size, or null.</summary>
    public SKImage? Current
    {
        get
        {
            seen = Sprites.ScreenChanges;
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

    /// <summary>
    /// Frees the rendering if it was drawn before, but not on the last few screens. A rendering that was made in advance stays until it has
    /// been drawn.
    /// </summary>
    public void LetGo()
    {
        if (shown == null || seen is not { } last || Sprites.ScreenChanges - last <= ScreensToWait) return;
        shown.Image.Dispose();
        shown = null;
    }

    /// <summary>Moves a prepared rendering to the graphics card, so that the first page that draws it doesn't have to.</summary>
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
    /// Renders the sprite if that hasn't been done yet: a sprite that was ordered twice may be rendered already. Called by the
    /// <see cref="SpriteWorkshop"/> on a background thread.
    /// </summary>
    internal void MakeOrdered()
    {
        if (ordered is not 0 and var scale) MakeAside(scale);
    }

    internal void MakePrepared()
    {
        if (shown == null && next == null && ordered == 0) MakeAside(Scale);
    }

    /// <summary>Renders the sprite on a background thread, or reads a large one from the cache on the disk.</summary>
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

    byte[] Source => Resources.Bytes($"art/sprites/{name}.svg") ?? throw new FileNotFoundException($"There is no drawing of \"{name}\"");

    SKBitmap Blank(float scale) => new((int)MathF.Ceiling(size.X * scale), (int)MathF.Ceiling(size.Y * scale));

    void Draw(SKBitmap bitmap, byte[] source)
    {
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(); // a damaged cache file may have left some pixels
        canvas.Scale(bitmap.Width / size.X, bitmap.Height / size.Y);
        SvgDrawing.Draw(canvas, new MemoryStream(source));
    }

    public void Paint(SKCanvas canvas) => SvgDrawing.Draw(canvas, new MemoryStream(Source));

    static Pixels Finish(SKBitmap bitmap, float scale)
    {
        bitmap.SetImmutable(); // lets the image share the pixels instead of copying them
        return new(SKImage.FromBitmap(bitmap), scale);
    }
}
