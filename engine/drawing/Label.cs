using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A text in its object's box, or around its object's position if the box has no size.</summary>
public sealed class Label : Drawable, IColored
{
    const int MaxNumbers = 4000;
    static readonly Dictionary<(TextStyle, int), Paragraph> numbers = [];

    static readonly NumberFormatInfo groups = new() { NumberGroupSeparator = " " };

    string? text;
    int? number;
    TextStyle style;
    SKColor? color;
    Paragraph? paragraph;
    (Vector2 Room, string Font) laidOutFor;

    public Label(string text, TextStyle style)
    {
        this.text = text;
        this.style = style;
        TakesPointer = false;
    }

    public string Text
    {
        get => text ??= number is { } shown ? Written(shown) : "";
        set
        {
            if (text == value) return;
            text = value;
            number = null;
            Change();
        }
    }

    /// <summary>Writes a number with a space between groups of three digits: 3 200.</summary>
    public static string Written(int number) => number.ToString("#,0", groups);

    /// <summary>Shows a number. Its layout is cached for all labels, so that a board full of numbers can change in every frame.</summary>
    public void SetNumber(int value)
    {
        if (number == value) return;
        number = value;
        text = null;
        Change();
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            Change();
        }
    }

    /// <summary>The colour of the letters: that of the style until another one is set.</summary>
    public SKColor Color
    {
        get => color ?? style.Color;
        set => color = value;
    }

    /// <summary>The opacity of the text with its outline: 0 is invisible, 1 is opaque.</summary>
    public float Alpha
    {
        get => Color.Alpha / 255f;
        set => Color = Color.WithAlpha((byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f));
    }

    /// <summary>The size of the text when no line is broken.</summary>
    public Vector2 PreferredSize => new Paragraph(Text, style).Size;

    public float PreferredHeight(float width) => new Paragraph(Text, style, width).Size.Y;

    /// <summary>Whether the text is larger than its object's box. The free room above and below its lines doesn't count.</summary>
    public bool Overflows
    {
        get
        {
            if (Owner.Size == default) return false;
            var size = LaidOut(Owner.Size).Size - new Vector2(0, (style.LineHeight - 1) * style.Size);
            return size.X > Owner.Width + 0.5f || size.Y > Owner.Height + 0.5f;
        }
    }

    /// <summary>Returns the id of the link at a position in the world, or null.</summary>
    public string? LinkAt(Vector2 place)
    {
        var inBox = Owner.FromWorld(place);
        var text = LaidOut(Owner.Size);
        return text.LinkAt(new Vector2(inBox.X, -inBox.Y) - text.CornerIn(Renderer.Box(Owner)));
    }

    void Change()
    {
        paragraph = null;
        Owner?.Layout?.Change();
    }

    Paragraph LaidOut(Vector2 room)
    {
        if (paragraph != null && laidOutFor == (room, Fonts.Usual)) return paragraph;
        laidOutFor = (room, Fonts.Usual);
        float width = room.X > 0 ? room.X : float.PositiveInfinity, height = room.Y > 0 ? room.Y : float.PositiveInfinity;
        paragraph = number is { } shown ? Number(shown) : null;
        if (paragraph == null || paragraph.Size.X > width) paragraph = new(Text, style, width, height);
        return paragraph;
    }

    Paragraph Number(int value)
    {
        if (numbers.TryGetValue((style, value), out var known)) return known;
        if (numbers.Count == MaxNumbers) numbers.Clear();
        return numbers[(style, value)] = new(Written(value), style);
    }

    protected internal override int? Fingerprint => HashCode.Combine(text, number, style, Color);

    protected internal override void Draw(SKCanvas canvas, SKRect box) => LaidOut(Owner.Size).Draw(canvas, box, Color);
}
