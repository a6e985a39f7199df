using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A picture of the game. Sizes and positions are in canvas units.</summary>
public sealed class Sprite
{
    /// <summary>The smallest size at which a sprite is rendered, as a power of two: a quarter of its own size.</summary>
    const int MinSteps = -2;

    /// <summary>The largest size at which a sprite is rendered, as a power of two: eight times its own size.</summary>
    const int MaxSteps = 3;

    /// <summary>The largest factor by which a rendering can be enlarged and still looks sharp.</summary>
    const float Stretch = 1.2f;

    /// <summary>The size in pixels up to which all graphics drivers draw rotated textures correctly.</summary>
    const int SafeSize = 256;

    readonly Margins slice;
    readonly SpriteImage image;

    /// <summary>Renderings for places where the sprite is shown much larger or smaller than its own size.</summary>
    readonly SpriteImage?[] others = new SpriteImage?[MaxSteps - MinSteps + 1];

    /// <summary>
    /// Takes the columns of a row in the table of sprites: name, set, width, height, nine-slice borders, place of the number, pivot, native
    /// size.
    /// </summary>
    internal Sprite(string[] fields)
    {
        Name = fields[0];
        Set = fields[1];
        Size = new(Numbers(2)![0], Numbers(3)![0]);
        if (Numbers(4) is [var left, var top, var right, var bottom]) slice = new(left, top, right, bottom);
        if (Numbers(5) is [var dx, var dy, var size]) Text = new(dx, dy, size);
        if (Numbers(6) is [var x, var y]) Pivot = new(x / Width, 1 - y / Height);
        Native = Numbers(7) is [var width, var height] ? new(width, height) : Size;
        image = new(Name, Size);

        float[]? Numbers(int column) => column < fields.Length && fields[column] != ""
            ? Array.ConvertAll(fields[column].Split(' '), float.Parse) : null;
    }

    public string Name { get; }

    /// <summary>Sprites that are needed at the same time belong to the same set.</summary>
    public string Set { get; }

    public Vector2 Size { get; }
    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>The size at which the sprite is shown if none is given.</summary>
    public Vector2 Native { get; }

    /// <summary>The point around which the sprite rotates, as a share of its box from the lower left corner.</summary>
    public Vector2 Pivot { get; } = new(0.5f);

    /// <summary>
    /// The place of a number on the sprite. X and Y are the offset of its centre from the sprite's centre, to the right and down. Z is the
    /// height of its digits. Null if the sprite has no number.
    /// </summary>
    public Vector3? Text { get; }

    /// <summary>
    /// The nine-slice borders: they keep their shape while the middle is stretched to the box. Null if the whole sprite is stretched.
    /// </summary>
    public Margins? Slice => slice == default ? null : slice;

    public override string ToString() => Name;

    /// <summary>The rendering for the window's size. Null for a moment while it's being made.</summary>
    internal SKImage? Pixels => image.Current;

    /// <summary>Renders the sprite in the background before it's needed.</summary>
    public void Prepare() => image.Prepare();

    internal void LetGo()
    {
        image.LetGo();
        foreach (var other in others) other?.LetGo();
    }

    /// <summary>Draws the sprite into a box, in which y points down.</summary>
    public void Draw(SKCanvas canvas, SKRect box, SKColor? tint = null, SpriteBlend blend = SpriteBlend.Normal)
    {
        if (box.Width <= 0 || box.Height <= 0 || SpritePaint.Of(tint ?? SKColors.White, blend) is not { } paint) return;
        var matrix = canvas.TotalMatrix;
        var pixels = slice == default ? PixelsFor(box, matrix) : Pixels;
        if (pixels == null) return;
        if (slice != default) DrawSliced(canvas, box, pixels, paint);
        else if (matrix.SkewX != 0) DrawTurned(canvas, box, pixels, paint, matrix);
        else canvas.DrawImage(pixels, box, SpritePaint.Sampling, paint);
    }

    SKImage? PixelsFor(SKRect box, in SKMatrix matrix)
    {
        float wide = new Vector2(matrix.ScaleX, matrix.SkewY).Length() * box.Width / Width;
        float high = new Vector2(matrix.SkewX, matrix.ScaleY).Length() * box.Height / Height;
        float times = MathF.Max(wide, high) / Sprites.Scale;
        if (times is > 0.5f and <= Stretch) return image.Current;

        int steps = (int)MathF.Ceiling(MathF.Log2(times > 1 ? times / Stretch : times));
        steps = Math.Clamp(steps, MinSteps, MaxSteps);
        // A sprite that is shown larger than the screen is a glow: more detail wouldn't be visible.
        while (steps > 0 && MathF.ScaleB(Width, steps) > Canvas.Width) steps--;
        if (steps == 0) return image.Current;
        var other = others[steps - MinSteps] ??= new(Name, Size, MathF.ScaleB(1, steps));
        return other.Current ?? (image.IsMade ? image.Current : null);
    }

    /// <summary>
    /// Draws a rotated sprite. Some drivers draw large rotated textures wrongly if they reach beyond the window, so only the visible part
    /// is drawn.
    /// </summary>
    static void DrawTurned(SKCanvas canvas, SKRect box, SKImage pixels, SKPaint paint, in SKMatrix turned)
    {
        var reach = turned.MapRect(box);
        SKRect seen = canvas.DeviceClipBounds;
        if (MathF.Max(reach.Width, reach.Height) < SafeSize || seen.Contains(reach))
        {
            canvas.DrawImage(pixels, box, SpritePaint.Sampling, paint);
            return;
        }
        if (!seen.IntersectsWith(reach)) return;
        reach.Intersect(seen);
        var place = new SKMatrix(box.Width / pixels.Width, 0, box.Left, 0, box.Height / pixels.Height, box.Top, 0, 0, 1);
        using var shader = pixels.ToShader(SKShaderTileMode.Decal, SKShaderTileMode.Decal, SpritePaint.Sampling, place.PostConcat(turned));
        canvas.Save();
        canvas.ResetMatrix();
        paint.Shader = shader;
        canvas.DrawRect(reach, paint);
        paint.Shader = null;
        canvas.Restore();
    }

    /// <summary>
    /// Draws the sprite with all its details, however large the box is. This is slow and caches nothing: it's meant for pictures that are
    /// drawn only once. Can be called from any thread.
    /// </summary>
    public void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.ClipRect(box);
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / Width, box.Height / Height);
        image.Paint(canvas);
        canvas.Restore();
    }

    void DrawSliced(SKCanvas canvas, SKRect box, SKImage pixels, SKPaint paint)
    {
        float scale = pixels.Width / Width;
        int left = Pixel(slice.Left), top = Pixel(slice.Top);
        var middle = new SKRectI(left, top, Math.Max(left + 1, Pixel(Width - slice.Right)),
            Math.Max(top + 1, Pixel(Height - slice.Bottom)));
        // If the box is lower than the sprite, all borders shrink by the same factor, so that round corners stay round.
        float fit = box.Height / Height;
        bool isRound = slice.Height > Height - 3; // as on a pill, whose borders take its whole height
        float shrink = MathF.Min(isRound ? fit : MathF.Min(1, fit), box.Width / slice.Width) / scale;
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(shrink);
        canvas.DrawImageNinePatch(pixels, middle, new SKRect(0, 0, box.Width / shrink, box.Height / shrink), SKFilterMode.Linear, paint);
        canvas.Restore();

        int Pixel(float place) => (int)MathF.Round(place * scale);
    }
}
