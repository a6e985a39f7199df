/*
 * Puts the pad's controls on a SceneObject through extension methods, so a tab is built by a row
 * of calls on its content. A control typically starts as a Plate for its background, takes its
 * captions from PadText and ends in Keep, which adds it together with a CheatPadElement. Positions
 * are in the pad's units and count from the upper left corner, with y growing downwards. PadScroll
 * gives a tab its area below the tab row, and the other methods are then called on the content it
 * returns.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Builds the cheat pad's controls, as <see cref="Look"/> does for the game. They're in English only.</summary>
public static class PadLook
{
    /// <summary>The size of the pad in its own units, which are smaller than the game's, and the margin beside its views.</summary>
    public const float Width = 720, Height = Width * Canvas.Height / Canvas.Width, Margin = 30;

    /// <summary>The upper edge of the views, below the tabs.</summary>
    public const float Top = 94;

    /// <summary>
    /// The numbers hold alpha, red, green and blue in this order; the leading FF makes each colour
    /// opaque.
    /// </summary>
    public static readonly SKColor Face = new(0xFF2C2064), Edge = new(0xFF4A3A98), ChosenFace = new(0xFF6149C2), Bright = new(0xFF8E78E8),
        Hollow = new(0xFF120C33), Quiet = new(0xFFB9B2DA), Stop = new(0xFF9C1E10), StopEdge = new(0xFFFF8663),
        Go = new(0xFF1F7A1C), GoEdge = new(0xFF66D94F);

    extension(SceneObject on)
    {
        // Returns the new object and not the Plate component, so that callers can put texts,
        // pictures and controls on it.
        public SceneObject Plate(string name, float x, float y, float width, float height, SKColor face, SKColor edge, float radius = 12)
        {
            var plate = on.Put(new(name), x, y, width, height);
            plate.Add(new Plate(face, edge, radius));
            return plate;
        }

        /// <summary>Adds a text without tags. The part that doesn't fit is cut off.</summary>
        public Label PadText(string text, float x, float y, float width, float height, float size = 19, SKColor? color = null,
            float align = 0, int lines = 1) =>
            on.Put(new("text"), x, y, width, height).Add(new Label(text, new(size)
            {
                Color = color ?? SKColors.White, Align = new(align, 0.5f), Literal = true, MaxLines = lines, LineHeight = 1.16f,
            }));

        public Label PadHead(string text, float x, float y) => on.PadText(text, x, y, 400, 24, 18, Bright);

        // The text is the object's name as well as its caption, which may take two lines. A glyph
        // moves the caption's left edge from 6 to 40: on a button 156 wide, the caption has 144
        // units without a glyph and 110 with one.
        public Button PadButton(string text, float x, float y, float width, float height, Action tapped, float size = 19,
            string? glyph = null)
        {
            var plate = on.Plate(text, x, y, width, height, Face, Edge);
            float left = glyph == null ? 6 : 40;
            if (glyph != null) plate.Picture(glyph, 14, height / 2 - 14, 27, 27);
            plate.PadText(text, left, 3, width - left - 6, height - 6, size, align: 0.5f, lines: 2);
            return plate.Keep(new Button(_ => tapped()));
        }

        public Button PadGlyph(string glyph, float x, float y, float width, float height, Action tapped)
        {
            var plate = on.Plate(glyph, x, y, width, height, Face, Edge);
            plate.Picture(glyph, width / 2 - 13, height / 2 - 14, 27, 27);
            return plate.Keep(new Button(_ => tapped()));
        }

        // The 28 units wide box is made of two plates at the same place, one for each state, and
        // the text starts at 38, beside it. Both belong to one object of the full width, which
        // holds the toggle.
        public Toggle PadToggle(string text, float x, float y, string key = "", SKColor? color = null, Action<bool>? changed = null,
            float width = 150)
        {
            var box = on.Put(new(text), x, y, width, 28);
            box.PadText(text, 38, 0, width - 38, 28, 20, color ?? Tone.Mute.Letters(0).Color);
            var yes = box.Plate("on", 0, 0, 28, 28, ChosenFace, Bright, 8);
            yes.Picture("ic_check", 2, 2, 24, 24);
            return box.Keep(new Toggle(yes, box.Plate("off", 0, 0, 28, 28, Hollow, Bright, 8)) { Changed = changed }, key);
        }

        public InputField PadField(string name, float x, float y, float width, string key = "", float height = 52, string hint = "",
            string? glyph = null, float size = 20, float align = 0)
        {
            var box = on.Plate(name, x, y, width, height, Hollow, Edge);
            // The margin and the glyph grow with the field and its text. With height 52 and size
            // 20, the margin is about 14 and the glyph 26, so the text starts at about 14 without
            // a glyph and at about 50 with one.
            float side = size * 1.3f, margin = height * 0.27f, left = glyph == null ? margin : 2 * margin + side - 4;
            if (glyph != null) box.Picture(glyph, margin, (height - side) / 2 - 1, side, side);
            var placeholder = box.PadText(hint, left, 0, width - left - margin, height, size, Quiet.WithAlpha(130));
            var style = new TextStyle(size) { Align = new(align, 0.5f) };
            // The padding repeats the placeholder's left edge and margin, so that the hint and the
            // typed text start at the same place. Change them together.
            return box.Keep(new InputField(style) { Padding = new(left, 0, margin, 0), Placeholder = placeholder.Owner }, key);
        }

        /// <summary>
        /// Adds a slider with its value beside it. The slider has tenths if the format has them, otherwise only whole numbers.
        /// </summary>
        public Slider PadSlider(string name, float x, float y, float min, float max, string format = "'x'0.0", string key = "")
        {
            // A point in the format decides between tenths and whole numbers, so the default
            // format gives tenths, and a format such as 0 gives whole numbers.
            var slider = on.PadTrack(name, x, y, 426, min, max, isWhole: !format.Contains('.'), key);
            var value = slider.Owner.PadText("", 440, -9, 60, 30, 20, align: 1);
            slider.Changed = Show;
            // The text beside the slider is still empty here, so the first value has to be shown
            // by hand.
            Show(slider.Value);
            return slider;

            void Show(float now)
            {
                // Rounds to tenths and writes the result back, so that the slider holds just what
                // the text shows: 1.26 becomes 1.3. Halves go to the even tenth, so 0.25 becomes
                // 0.2. Rounding a second time changes nothing.
                slider.Value = MathF.Round(now * 10) / 10;
                value.Text = slider.Value.ToString(format);
            }
        }

        /// <summary>Adds a slider without a value beside it.</summary>
        public Slider PadTrack(string name, float x, float y, float width, float min = 0, float max = 1, bool isWhole = false,
            string key = "")
        {
            var track = on.Plate(name, x, y, width, 12, Hollow, Edge, 6);
            var fill = track.Plate("fill", 0, 0, 0, 0, Bright, Bright, 6);
            // The fill was put there with no size of its own. Anchored to the whole track, without
            // offset or growth, it takes its size from the track.
            fill.Anchors = Anchors.Fill;
            fill.Offset = default;
            fill.Grow = default;
            var knob = track.Plate("knob", 0, 0, 28, 28, SKColors.White, ChosenFace, 14);
            return track.Keep(new Slider(knob, fill) { Min = min, Max = max, IsWhole = isWhole }, key);
        }

        public DropDown PadDropDown(string name, float x, float y, float width, float height, string[] options, Action<int> changed)
        {
            var box = on.Plate(name, x, y, width, height, Face, Edge);
            var caption = box.PadText("", 0, 0, 0, 0, 20, align: 0.5f);
            caption.Owner.Anchors = Anchors.Fill;
            caption.Owner.Offset = new(-9, 0);
            // Makes the caption narrower than the box and, with the offset to the left, leaves the
            // right end to the arrow.
            caption.Owner.Grow = new(-34, 0);
            var arrow = box.Picture("ic_down", 0, 0, 18, 18).Owner;
            arrow.Anchors = Anchors.At(1, 0.5f);
            arrow.Offset = new(-18, 0);
            // The height of 0 is only a start: the column below fits it to the options.
            var list = box.Plate("list", 0, 0, width, 0, ChosenFace, Bright);
            list.Add(new Column { FitHeight = true, Padding = new(4) });
            var dropDown = box.Keep(new DropDown(caption, list, Option) { Options = options, Changed = changed });
            list.Add(new ClosesOnEscape(dropDown.Close));
            return dropDown;

            SceneObject Option()
            {
                // The list's padding of 4 on both sides leaves width - 8 for an option.
                var option = new SceneObject("option", width - 8, height) { new Button() };
                option.PadText("", 0, 0, width - 8, height, 20, align: 0.5f);
                return option;
            }
        }

        // The element is created from the control and added first, when the control isn't on the
        // object yet. Both end up on the same object, which is how PlayerView gets the element of
        // its button for going back.
        T Keep<T>(T control, string key = "") where T : Control
        {
            on.Add(new CheatPadElement(control, key));
            return on.Add(control);
        }

        /// <summary>
        /// Adds a list that scrolls, from below the tabs to the lower edge. Returns its content, which has the pad's width; the caller has
        /// to set its height.
        /// </summary>
        public SceneObject PadScroll()
        {
            var window = on.Put(new("scroll") { new Clip() }, 0, Top, Width, Height - Top);
            var content = window.Put(new("content"), 0, 0, Width, 0);
            // The pivot is at the middle of the upper edge, so the content grows downwards when
            // the caller sets its height.
            content.Pivot = new(0.5f, 1);
            window.Add(new ScrollView(content));
            window.Add(new TouchArea());
            return content;
        }
    }

    extension(Button button)
    {
        // Needs a Plate on the button's own object, as PadButton and PadGlyph make it. The options
        // of a drop-down have none, and would end in a null reference here.
        public void Paint(SKColor face, SKColor edge)
        {
            var plate = button.Get<Plate>()!;
            plate.Face = face;
            plate.Edge = edge;
        }
    }
}
