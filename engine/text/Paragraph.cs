using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>A text that is laid out for drawing. Positions are relative to its upper left corner, and y points down.</summary>
public sealed class Paragraph
{
    /// <summary>
    /// Invisible characters that set a text's reading direction when they're at its beginning. Without them, the first letter decides.
    /// </summary>
    public const char LeftToRight = '\u2066', RightToLeft = '\u2067';

    /// <summary>The height of a picture in the text, in relation to the font size.</summary>
    const float PictureSize = 1.15f;

    /// <summary>The distance from the baseline up to the centre of a picture, in relation to the font size.</summary>
    const float PictureMiddle = 0.36f;

    /// <summary>The distance from the baseline down to an underline, in relation to the font size.</summary>
    const float UnderlinePlace = 0.11f;

    /// <summary>The thickness of an underline, in relation to the font size.</summary>
    const float UnderlineWidth = 0.08f;

    /// <summary>The width of an emoji, in relation to the font size.</summary>
    const float EmojiWidth = 1.245f;

    /// <summary>The share of an emoji's height that is above the baseline.</summary>
    const float EmojiRise = 0.79f;

    /// <summary>
    /// The distance by which the dots of an ellipsis are moved down, in relation to the font size. The default font has them in the middle
    /// of the line, but most languages expect them at the baseline.
    /// </summary>
    const float DotsDrop = 0.3f;

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>Glyphs of one size and colour.</summary>
    readonly record struct Part(SKTextBlob Letters, float Size, SKColor? Color);

    static readonly SKPaint
        fade = new(),
        fill = new() { IsAntialias = true },
        outline = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    readonly TextStyle style;
    readonly Typeset? typeset;
    readonly List<Part> parts = new(1);
    (SKRect Box, float Size, SKColor? Color)[] underlines = [];
    (SKRect Box, int Number)[] pictures = [];
    (SKRect Box, SKImage Image)[] emoji = [];
    (SKRect Box, string Id)[] links = [];
    Carets? carets;

    /// <summary>Finds the sprite for a tag "&lt;sprite=n>".</summary>
    public static Func<int, Sprite?> Picture { get; set; } = _ => null;

    /// <summary>
    /// Lays out a text. If it doesn't fit, its font size is reduced. If that isn't enough, words are broken or lines are left out.
    /// </summary>
    public Paragraph(string text, TextStyle style, float width = float.PositiveInfinity, float height = float.PositiveInfinity)
    {
        this.style = style;
        if (style is { Literal: false, Font: null } && Figures.AreAllOf(text))
        {
            float natural = Figures.Width(text) * style.Size, scale = Math.Min(1, width / natural);
            if (scale >= Typeset.MinScale)
            {
                float size = style.Size * scale;
                Size = new(natural * scale, style.LineHeight * size);
                parts.Add(new(Figures.Set(text, size, Size.Y / 2 + Typeset.Baseline * size), size, null));
                return;
            }
        }
        typeset = new(text, style, width, height);
        Size = new(typeset.Width, typeset.Height);
        BuildParts(typeset.Runs, typeset.Scale);
    }

    public Vector2 Size { get; }
    public int LineCount => typeset?.Lines.Count ?? 1;

    /// <summary>
    /// The positions where a caret can stand. Only for texts with a <see cref="TextStyle.Literal"/> style that doesn't limit the lines.
    /// </summary>
    public Carets Carets => carets ??= new(typeset ?? throw new InvalidOperationException("The text isn't literal"));

    /// <summary>Whether the text begins with a letter of a right-to-left script, such as Arabic.</summary>
    public static bool BeginsAtRight(string text) => Typeset.BeginsAtRight([.. text.EnumerateRunes().Select(letter => letter.Value)]);

    void BuildParts(List<Typeset.Run> runs, float scale)
    {
        using var builder = new SKTextBlobBuilder();
        (float Size, SKColor? Color) current = default;
        foreach (var (run, line, x) in runs)
        {
            if (run.RunKind == FontRunKind.TrailingWhitespace) continue;
            var look = (TaggedStyle)run.Style;
            float size = look.FontSize * scale, width = run.Width * scale;
            if (look.Link != null) links = [.. links, (SKRect.Create(x, line.Top, width, line.Height), look.Link)];
            if (look.IsUnderlined)
            {
                var stroke = SKRect.Create(x, line.Baseline + size * UnderlinePlace, width, size * UnderlineWidth);
                underlines = [.. underlines, (stroke, size, look.Color)];
            }
            if (look.Picture is { } number)
            {
                float side = size * PictureSize;
                var box = SKRect.Create(x + (width - side) / 2, line.Baseline - size * PictureMiddle - side / 2, side, side);
                pictures = [.. pictures, (box, number)];
                continue;
            }
            if (current != (size, look.Color)) Finish();
            current = (size, look.Color);
            float left = x - run.XCoord * scale, top = line.Baseline - (run.Line.YCoord + run.Line.BaseLine) * scale;
            if (run.RunKind == FontRunKind.Ellipsis) top += DotsDrop * size;
            var places = run.GlyphPositions.ToArray();
            foreach (ref var place in places.AsSpan()) place = new(left + place.X * scale, top + place.Y * scale);
            if (Fonts.PicturesOf(run.Typeface) is { } drawn) AddEmoji(drawn, run.Glyphs.ToArray(), places, size);
            using var font = Fonts.Sized(run.Typeface, size);
            builder.AddPositionedRun(run.Glyphs.AsSpan(), font, places);
        }
        Finish();

        void Finish()
        {
            if (builder.Build() is { } letters) parts.Add(new(letters, current.Size, current.Color));
        }
    }

    void AddEmoji(GlyphPictures drawn, ushort[] glyphs, SKPoint[] places, float size)
    {
        foreach (var (glyph, place) in glyphs.Zip(places))
        {
            if (drawn[glyph] is not { } image) continue;
            float width = size * EmojiWidth, height = width * image.Height / image.Width;
            emoji = [.. emoji, (SKRect.Create(place.X, place.Y - height * EmojiRise, width, height), image)];
        }
    }

    /// <summary>
    /// Draws the text into a box, in which y points down. A colour replaces that of the style, and its transparency applies to the outline,
    /// too.
    /// </summary>
    public void Draw(SKCanvas canvas, SKRect box, SKColor? color = null)
    {
        var front = color ?? style.Color;
        if (front.Alpha == 0) return;
        var corner = CornerIn(box);
        float x = corner.X, y = corner.Y;
        bool isFaded = front.Alpha < 255;
        if (isFaded)
        {
            // Transparent text is drawn in a layer of its own: otherwise the outline would be seen through the letters.
            fade.Color = SKColors.White.WithAlpha(front.Alpha);
            var whole = SKRect.Create(x, y, Size.X, Size.Y);
            whole.Inflate(style.Size, style.Size);
            canvas.SaveLayer(whole, fade);
            front = front.WithAlpha(255);
        }
        if (style.Outline.Alpha > 0)
        {
            outline.Color = style.Outline;
            DrawOutline(canvas, x, y, style.Drop);
            DrawOutline(canvas, x, y, 0);
        }
        foreach (var part in parts)
        {
            fill.Color = part.Color ?? front;
            canvas.DrawText(part.Letters, x, y, fill);
        }
        foreach (var line in underlines)
        {
            fill.Color = line.Color ?? front;
            canvas.DrawRect(Moved(line.Box, x, y), fill);
        }
        foreach (var picture in pictures) Picture(picture.Number)?.Draw(canvas, Moved(picture.Box, x, y));
        foreach (var (place, image) in emoji) canvas.DrawImage(image, Moved(place, x, y), smooth);
        if (isFaded) canvas.Restore();
    }

    void DrawOutline(SKCanvas canvas, float x, float y, float drop)
    {
        foreach (var part in parts)
        {
            outline.StrokeWidth = style.OutlineWidth * part.Size * 2;
            canvas.DrawText(part.Letters, x, y + drop * part.Size, outline);
        }
        foreach (var line in underlines)
        {
            outline.StrokeWidth = style.OutlineWidth * line.Size * 2;
            canvas.DrawRect(Moved(line.Box, x, y + drop * line.Size), outline);
        }
    }

    static SKRect Moved(SKRect box, float x, float y) => new(box.Left + x, box.Top + y, box.Right + x, box.Bottom + y);

    /// <summary>Returns the position of the text's upper left corner when it's drawn into the box.</summary>
    public Vector2 CornerIn(SKRect box) =>
        new(box.Left + (box.Width - Size.X) * style.Align.X, box.Top + (box.Height - Size.Y) * (1 - style.Align.Y));

    /// <summary>Returns the id of the link at a position, or null.</summary>
    public string? LinkAt(Vector2 place)
    {
        foreach (var link in links)
            if (link.Box.Contains(place.X, place.Y)) return link.Id;
        return null;
    }
}
