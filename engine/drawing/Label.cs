using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// A text in its object's box; around its object's place where there's no box.
public sealed class Label : Drawable, IColored
{
    string text;
    TextStyle style;
    SKColor? color;
    Paragraph? paragraph;
    float width;

    public Label(string text, TextStyle style)
    {
        this.text = text;
        this.style = style;
        TakesPointer = false;
    }

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            paragraph = null;
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            paragraph = null;
        }
    }

    /// The style's own until it's set.
    public SKColor Color
    {
        get => color ?? style.Color;
        set => color = value;
    }

    /// Of the text with its outline, from 0 to 1.
    public float Alpha
    {
        get => Color.Alpha / 255f;
        set => Color = Color.WithAlpha((byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f));
    }

    /// The room that the text takes when no line is broken.
    public Vector2 PreferredSize => new Paragraph(text, style).Size;

    public float PreferredHeight(float width) => new Paragraph(text, style, width).Size.Y;

    /// Whether the text is larger than its object's box.
    public bool Overflows => LaidOut(Owner.Width).Size is var size && (size.X > Owner.Width + 0.5f || size.Y > Owner.Height + 0.5f);

    Paragraph LaidOut(float width)
    {
        if (paragraph != null && this.width == width) return paragraph;
        this.width = width;
        return paragraph = new(text, style, width > 0 ? width : float.PositiveInfinity);
    }

    protected internal override void Draw(SKCanvas canvas, SKRect box) => LaidOut(box.Width).Draw(canvas, box, Color);
}
