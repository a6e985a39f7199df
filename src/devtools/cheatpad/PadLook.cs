using System.Globalization;
using SkiaSharp;

namespace Zephra;

/// Puts together what the developers' pad shows, as Look does for the game. Its texts are the developers' own, in one language.
public static class PadLook
{
    /// The pad's own measure, finer than the game's, and the room beside its views.
    public const float Width = 720, Height = Width * Canvas.Height / Canvas.Width, Margin = 30;

    /// Where views begin, below the tabs.
    public const float Top = 94;

    public static readonly SKColor Face = new(0xFF2C2064), Edge = new(0xFF4A3A98), ChosenFace = new(0xFF6149C2), Bright = new(0xFF8E78E8),
        Hollow = new(0xFF120C33), Quiet = new(0xFFB9B2DA), Stop = new(0xFF9C1E10), StopEdge = new(0xFFFF8663);

    extension(SceneObject on)
    {
        public SceneObject Plate(string name, float x, float y, float width, float height, SKColor face, SKColor edge, float radius = 12)
        {
            var plate = on.Put(new(name), x, y, width, height);
            plate.Add(new Plate(face, edge, radius));
            return plate;
        }

        /// As it's written, without tags; what is too long for its lines is cut.
        public Label PadText(string text, float x, float y, float width, float height, float size = 19, SKColor? color = null, float align = 0,
            int lines = 1) =>
            on.Put(new("text"), x, y, width, height).Add(new Label(text, new(size)
            {
                Color = color ?? SKColors.White, Align = new(align, 0.5f), Literal = true, MaxLines = lines, LineHeight = 1.16f,
            }));

        public Label PadHead(string text, float x, float y) => on.PadText(text, x, y, 400, 24, 18, Bright);

        public Button PadButton(string text, float x, float y, float width, float height, Action tapped, float size = 19)
        {
            var plate = on.Plate(text, x, y, width, height, Face, Edge);
            plate.PadText(text, 6, 3, width - 12, height - 6, size, align: 0.5f, lines: 2);
            return plate.Keep(new Button(_ => tapped()));
        }

        public Toggle PadToggle(string text, float x, float y, string key = "", Action<bool>? changed = null)
        {
            var box = on.Put(new(text), x, y, 150, 28);
            box.PadText(text, 38, 0, 112, 28, color: Tone.Mute.Letters(0).Color);
            var yes = box.Plate("on", 0, 0, 28, 28, ChosenFace, Bright, 8);
            yes.Picture("ic_check", 2, 2, 24, 24);
            return box.Keep(new Toggle(yes, box.Plate("off", 0, 0, 28, 28, Hollow, Bright, 8)) { Changed = changed }, key);
        }

        public InputField PadField(string name, float x, float y, float width, string key = "", float height = 52, string hint = "")
        {
            var box = on.Plate(name, x, y, width, height, Hollow, Edge);
            var placeholder = box.PadText(hint, 14, 0, width - 28, height, 20, Quiet.WithAlpha(130));
            var style = new TextStyle(20) { Align = new(0, 0.5f) };
            return box.Keep(new InputField(style) { Padding = new(14, 0), Placeholder = placeholder.Owner }, key);
        }

        /// With fractions in tenths, and the value beside it.
        public Slider PadSlider(string name, float x, float y, float min, float max, bool isInteger = false, string key = "")
        {
            var track = on.Plate(name, x, y, 426, 12, Hollow, Edge, 6);
            var fill = track.Plate("fill", 0, 0, 0, 0, Bright, Bright, 6);
            (fill.Anchors, fill.Offset, fill.Grow) = (Anchors.Fill, default, default);
            var knob = track.Plate("knob", 0, 0, 28, 28, SKColors.White, ChosenFace, 14);
            var value = on.PadText("", x + 440, y - 9, 60, 30, 20, align: 1);
            var slider = new Slider(knob, fill) { Min = min, Max = max, IsWhole = isInteger };
            slider.Changed = Show;
            Show(min);
            return track.Keep(slider, key);

            void Show(float now)
            {
                slider.Value = MathF.Round(now * 10) / 10;
                value.Text = slider.Value.ToString(isInteger ? "'x'0" : "'x'0.0", CultureInfo.InvariantCulture);
            }
        }

        T Keep<T>(T control, string key = "") where T : Control
        {
            on.Add(new CheatPadElement(control, key));
            return on.Add(control);
        }

        /// Scrolls what is put on it, from below the tabs to the lower edge. The content is as wide as the pad and takes its own height.
        public SceneObject PadScroll()
        {
            var window = on.Put(new("scroll") { new Clip() }, 0, Top, Width, Height - Top);
            var content = window.Put(new("content"), 0, 0, Width, 0);
            content.Pivot = new(0.5f, 1);
            window.Add(new ScrollView(content));
            window.Add(new TouchArea());
            return content;
        }
    }
}
