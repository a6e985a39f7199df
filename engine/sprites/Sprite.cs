using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// A picture of the game. Its sizes and places are units of a screen canvas.
public sealed class Sprite
{
    readonly Margins slice;

    /// A line of the table that the art kit writes.
    internal Sprite(string[] fields)
    {
        Name = fields[0];
        Set = fields[1];
        Mark = fields[2];
        Size = Native = new(Number(fields[3]), Number(fields[4]));
        for (int i = 5; i < fields.Length; i++)
        {
            if (fields[i] == "") continue;
            var numbers = Array.ConvertAll(fields[i].Split(' '), Number);
            if (i == 5) slice = new(numbers[0], numbers[1], numbers[2], numbers[3]);
            else if (i == 6) Text = new(numbers[0], numbers[1], numbers[2]);
            else if (i == 7) Pivot = new(numbers[0] / Width, 1 - numbers[1] / Height);
            else Native = new(numbers[0], numbers[1]);
        }
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    public string Name { get; }

    /// What is needed at the same time belongs to one set.
    public string Set { get; }

    /// Changes with the drawing.
    internal string Mark { get; }

    public Vector2 Size { get; }
    public float Width => Size.X;
    public float Height => Size.Y;

    /// The size to show the picture at where it isn't told.
    public Vector2 Native { get; }

    /// The point that stays when it turns, as a share of its box from the lower left corner.
    public Vector2 Pivot { get; } = new(0.5f);

    /// For the number on it: the middle, counted from the picture's own to the right and down, and the height of the letters.
    public Vector3? Text { get; }

    /// Borders that keep their shape while the middle stretches to the box.
    public Margins? Slice => slice == default ? null : slice;

    public override string ToString() => Name;

    /// Fills the box, in whose space y points down.
    public void Draw(SKCanvas canvas, SKRect box, SKColor? tint = null, SpriteBlend blend = SpriteBlend.Normal)
    {
        if (box.Width <= 0 || box.Height <= 0 || Image() is not { } image) return;
        var paint = SpritePaint.Of(tint ?? SKColors.White, blend);
        if (paint == null) return;
        if (slice == default) canvas.DrawImage(image, box, SpritePaint.Sampling, paint);
        else DrawSliced(canvas, box, image, paint);
    }

    void DrawSliced(SKCanvas canvas, SKRect box, SKImage image, SKPaint paint)
    {
        float scale = image.Width / Width;
        int left = Pixel(slice.Left), top = Pixel(slice.Top);
        var middle = new SKRectI(left, top, Math.Max(left + 1, Pixel(Width - slice.Right)), Math.Max(top + 1, Pixel(Height - slice.Bottom)));
        // In a box smaller than the borders all four shrink together.
        float shrink = MathF.Min(1, MathF.Min(box.Width / slice.Width, box.Height / slice.Height)) / scale;
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(shrink);
        canvas.DrawImageNinePatch(image, middle, new SKRect(0, 0, box.Width / shrink, box.Height / shrink), SKFilterMode.Linear, paint);
        canvas.Restore();

        int Pixel(float place) => (int)MathF.Round(place * scale);
    }

    SKImage? image;
    float imageScale;

    SKImage? Image()
    {
        if (imageScale == Sprites.Scale) return image;
        image?.Dispose();
        imageScale = Sprites.Scale;
        return image = Drawing.Make(this, imageScale);
    }
}
