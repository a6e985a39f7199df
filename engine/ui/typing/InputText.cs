using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>Draws the text of an input field with its selection and caret. If the text is too long, it scrolls with the caret.</summary>
sealed class InputText(TextEdit edit, TextStyle style, bool isMultiline) : Drawable
{
    const float CaretWidth = 2.5f, UnderlineWidth = 2;
    const double BlinkSeconds = 0.53;
    static readonly SKColor selected = new(0x803D95FF);

    readonly SKPaint paint = new();
    readonly List<SKRect> boxes = [];
    Paragraph? paragraph;

    /// <summary>The text, the width and the default font for which <see cref="paragraph"/> was made.</summary>
    (string Text, float Width, string Font) laidOutFor;
    float align;
    Vector2 scrolled;
    double caretSince;

    public Margins Padding { get; set; }
    public bool IsFocused { get; set; }

    /// <summary>The text that an input method is still composing. It's shown at the caret.</summary>
    public string Composition { get; set; } = "";

    /// <summary>Makes the blinking caret visible, so that the player sees where it has moved.</summary>
    public void ShowCaret() => caretSince = Clock.SinceStart;

    public Carets Carets => LaidOut().Carets;

    Paragraph LaidOut()
    {
        string text = Composition == "" ? edit.Text : edit.Text.Insert(edit.Caret, Composition);
        float width = isMultiline ? Owner.Width - Padding.Width : float.PositiveInfinity;
        if (paragraph != null && (text, width, Fonts.Usual) == laidOutFor) return paragraph;
        laidOutFor = (text, width, Fonts.Usual);
        align = Paragraph.BeginsAtRight(text) ? 1 - style.Align.X : style.Align.X;
        return paragraph = new(text, style, width);
    }

    /// <summary>Returns the caret position that is nearest to a point in the world.</summary>
    public int PlaceAt(Vector2 inWorld)
    {
        var corner = ScrollToCaret(Room(Renderer.Box(Owner)));
        var inBox = Owner.FromWorld(inWorld);
        return Math.Min(Carets.At(new(inBox.X - corner.X, -inBox.Y - corner.Y)), edit.Text.Length);
    }

    /// <summary>
    /// Returns the caret position that is a number of lines below another one, or above it if the number is negative. Above the first line
    /// it's the start of the text, below the last one its end.
    /// </summary>
    public int LinesBelow(int place, int lines)
    {
        var box = Carets.Box(place);
        float y = box.MidY + lines * box.Height;
        if (y < 0) return 0;
        return y > LaidOut().Size.Y ? edit.Text.Length : Carets.At(new(box.Left, y));
    }

    /// <summary>Returns the first caret position in the same line as this position.</summary>
    public int LineStart(int place)
    {
        for (int before = Carets.Before(place); before < place && IsBeside(before, place); before = Carets.Before(place)) place = before;
        return place;
    }

    public int LineEnd(int place)
    {
        for (int after = Carets.After(place); after > place && IsBeside(after, place); after = Carets.After(place)) place = after;
        return place;
    }

    bool IsBeside(int one, int other) => Carets.Box(one).Top == Carets.Box(other).Top;

    SKRect Room(SKRect box) => new(box.Left + Padding.Left, box.Top + Padding.Top, box.Right - Padding.Right, box.Bottom - Padding.Bottom);

    /// <summary>Scrolls so far that the caret is visible. Returns the position of the text's upper left corner.</summary>
    Vector2 ScrollToCaret(SKRect room)
    {
        var size = LaidOut().Size;
        var caret = Carets.Box(IsFocused ? edit.Caret + Composition.Length : 0);
        scrolled.X = Scroll(scrolled.X, size.X, room.Width - CaretWidth, caret.Left, caret.Right, align);
        scrolled.Y = Scroll(scrolled.Y, size.Y, room.Height, caret.Top, caret.Bottom, isMultiline ? 0 : 0.5f);
        return new(room.Left + scrolled.X, room.Top + scrolled.Y);
    }

    /// <summary>
    /// Returns where the text begins along one axis. If the text is longer than the room for it, the caret stays in sight.
    /// </summary>
    static float Scroll(float scrolled, float length, float room, float caretFrom, float caretTo, float align)
    {
        if (length <= room) return (room - length) * align;
        scrolled = Math.Clamp(scrolled, room - length, 0);
        return Math.Max(Math.Min(scrolled, room - caretTo), -caretFrom);
    }

    protected internal override void Draw(SKCanvas canvas, SKRect box)
    {
        var room = Room(box);
        var corner = ScrollToCaret(room);
        var size = LaidOut().Size;
        canvas.Save();
        canvas.ClipRect(new(room.Left - CaretWidth, box.Top, room.Right + CaretWidth, box.Bottom));
        canvas.Translate(corner.X, corner.Y);
        if (IsFocused && edit.HasSelection) Highlight(canvas, edit.Start, edit.End);
        LaidOut().Draw(canvas, new(0, 0, size.X, size.Y));
        if (Composition != "") Underline(canvas, edit.Caret, edit.Caret + Composition.Length);
        if (IsFocused) DrawCaret(canvas);
        canvas.Restore();
    }

    void Highlight(SKCanvas canvas, int from, int to)
    {
        paint.Color = selected;
        foreach (var box in BoxesOf(from, to)) canvas.DrawRect(box, paint);
    }

    void Underline(SKCanvas canvas, int from, int to)
    {
        paint.Color = style.Color;
        foreach (var box in BoxesOf(from, to)) canvas.DrawRect(box with { Top = box.Bottom - UnderlineWidth }, paint);
    }

    List<SKRect> BoxesOf(int from, int to)
    {
        boxes.Clear();
        Carets.Select(from, to, boxes);
        return boxes;
    }

    void DrawCaret(SKCanvas canvas)
    {
        var caret = Carets.Box(edit.Caret + Composition.Length);
        caret.Right += CaretWidth;
        Keyboard.TypingAt = canvas.TotalMatrix.MapRect(caret);
        if ((Clock.SinceStart - caretSince) % (2 * BlinkSeconds) >= BlinkSeconds) return;
        paint.Color = style.Color;
        canvas.DrawRect(caret, paint);
    }
}
