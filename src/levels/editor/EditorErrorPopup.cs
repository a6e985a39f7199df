namespace Zephra;

/// <summary>Shows an error or a question in the editor, beside the board. The answer is false if the user cancels.</summary>
public sealed class EditorErrorPopup : BasePopupHandler<bool>
{
    const float Width = 530, LineHeight = 38, TextTop = 86, ButtonRoom = 98;

    /// <summary>The largest number of lines that fit. If the text has more, the last line says how many are left out.</summary>
    const int MaxLines = 15;

    /// <summary>The parameter of the popup. `Other` is the text of the second button; without it there's only one button.</summary>
    sealed record Message(string Title, string Text, string? Other = null);

    readonly SceneObject box;

    public EditorErrorPopup()
    {
        var screen = EditorScreen.Build(nameof(EditorErrorPopup));
        var close = new Button(_ => Answer()) { PressedScale = 1, CostsSomething = true };
        var shade = screen.Put(new("shade") { new Shade(), close }, 0, 0, 0, 0);
        shade.Anchors = Anchors.Fill;
        shade.Offset = default;
        shade.Grow = default;
        box = screen.Put(new("box"), 0, 0, Width, 0);
        screen.Add(this);
    }

    public static Task<bool> Open(string title, string text, string? other = null) =>
        Open<EditorErrorPopup>(new Message(title, text, other));

    /// <summary>Shows the message. A parameter that is only a text describes a level's faults.</summary>
    protected override void Fill(object? param)
    {
        var (title, text, other) = param as Message ?? new("Not saved yet", Needed<string>(param));
        string[] lines = text.Split('\n');
        if (lines.Length > MaxLines) lines = [.. lines[..(MaxLines - 1)], $"and {lines.Length - MaxLines + 1} more"];
        float height = TextTop + lines.Length * LineHeight + 46 + ButtonRoom;
        box.Clear();
        box.Size = new(Width, height);
        box.Anchors = Anchors.At(1, 1);
        box.Offset = new(-48 - Width / 2, -226 - height / 2);
        box.Plate("face", 0, 0, Width, height, EditorLook.Panel, PadLook.Bright, 18);
        box.Picture("icon_warning", 25, 26, 46, 40);
        box.PadText(title, 82, 26, 400, 40, 25);
        var frame = box.Plate("text", 24, TextTop, Width - 48, lines.Length * LineHeight + 30, PadLook.Hollow, EditorLook.Line);
        for (int i = 0; i < lines.Length; i++)
            frame.PadText(lines[i], 24, 15 + i * LineHeight, Width - 96, LineHeight, 19, new(0xFFFFE9E0));
        float y = height - 82, x = other == null ? 178 : 276;
        if (other != null)
        {
            var go = box.Button("btnOther", "", 90, y, 164, 66, 24, Tone.Vermilion, _ => Answer(true));
            (go.Caption.Text, go.CostsSomething) = (other, true);
        }
        box.Button("btnOk", other == null ? "OK" : "CANCEL", x, y, 164, 66, 26, Tone.Leaf, _ => Answer());
        box.PictureButton("btnClose", "btn_close", Width - 40, -12, 48, 49, _ => Answer());
    }

    /// <summary>Darkens everything except the board.</summary>
    sealed class Shade : Drawable
    {
        static readonly SkiaSharp.SKPaint paint = new() { Color = new(0x99120C33) };

        protected override void Draw(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect box)
        {
            canvas.Save();
            canvas.ClipRect(EditPage.BoardIn(box), SkiaSharp.SKClipOperation.Difference);
            canvas.DrawRect(box, paint);
            canvas.Restore();
        }
    }
}
