/*
 * Writes an entry into one scrolling text, which the Copy button puts on the clipboard as a whole.
 * The panel is built once and starts hidden; Show refills it for each chosen entry, and the close
 * button hides it and calls back, so that the list can grow again.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Shows one log entry with its stack trace.</summary>
sealed class LogDetail : LogPanel
{
    readonly Label text;
    readonly Plate face = new(Dark, PadLook.Bright, 14);
    readonly Button colorMode;

    public LogDetail(SceneObject view, Action closed) : base(view, "detail")
    {
        Owner.Add(face);
        var window = Owner.Put(new("scroll") { new Clip(), new TouchArea() }, 22, 14, Width - 70, 288);
        text = window.PadText("", 0, 0, Width - 70, 0, lines: int.MaxValue);
        text.Style = text.Style with { Align = new(0, 1), LineHeight = 1.4f };
        text.Owner.Pivot = new(0.5f, 1);
        // Only the height follows the text; the width stays that of the window.
        text.Owner.Add(new FitText { FitWidth = false });
        window.Add(new ScrollView(text.Owner));
        Owner.PadButton("Copy", 410, 310, 112, 52, () => Keyboard.WriteClipboard(text.Text), 20, "ic_copy");
        colorMode = Owner.PadButton("Light", 534, 310, 112, 52, ChangeColorMode, 20);
        AddCloseButton(closed);
    }

    public void Show(LogInfo info)
    {
        text.Text = $"""
            [{info.LogTime:G}]
            Elapsed Time: {info.ElapsedSecondSinceStartUp:0.0}s ({info.FrameCount} Frame) from StartUp
            Log Level: {info.Type}

            {info.Title}

            Stack Trace...
            {info.StackTrace}
            """;
        // Drops the scroll position left by the previous entry.
        text.Owner.Offset = text.Owner.Offset with { Y = 0 };
        Owner.Active = true;
    }

    /// <summary>
    /// The plate's colour is the only record of the mode. The button names the mode that a tap
    /// switches to.
    /// </summary>
    void ChangeColorMode()
    {
        bool isDark = face.Face == Dark;
        (face.Face, text.Color, colorMode.Caption.Text) = isDark ? (SKColors.White, Dark, "Dark") : (Dark, SKColors.White, "Light");
    }
}
