/*
 * Puts together each control from a panel with pictures and texts, and adds the component that
 * runs it last, because its constructor or initializer takes those parts. The caller gets this
 * component, while the name goes to the panel that owns it. Nothing is stored here between calls.
 */
namespace Zephra;

/// <summary>Builds text fields, sliders and drop-down lists. Positions are given as in <see cref="Look"/>.</summary>
public static class Fields
{
    const float Margin = 18, TopMargin = 12, KnobSize = 48, OptionHeight = 52;

    extension(SceneObject on)
    {
        /// <summary>Builds a text field. Its placeholder is translated.</summary>
        public InputField Field(string name, string placeholder, float x, float y, float width, float height = 64, float size = 24,
            bool isMultiline = false)
        {
            var box = on.Panel("ui_input", x, y, width, height);
            box.Name = name;
            var style = Tone.Paper.Letters(size, 0);
            // In a multiline field the hint is one line high and starts at the top padding, where
            // the typed text starts too.
            var (hintTop, hintHeight) = isMultiline ? (TopMargin, size * style.LineHeight + 1) : (0, height);
            var hint = box.Text(placeholder, Margin, hintTop, width - 2 * Margin, hintHeight, size, align: 0);
            hint.Color = Tone.SecondText.WithAlpha(150);
            return box.Add(new InputField(style, isMultiline) { Padding = new(Margin, TopMargin), Placeholder = hint.Owner });
        }

        public Slider Slider(string name, float x, float y, float width, Action<float> changed)
        {
            var track = on.Panel("ui_bar_track", x, y, width, 32);
            track.Name = name;
            var fill = track.Picture("ui_bar_fill", 0, 0, 0, 0).Owner;
            // The fill was created without a size: the anchors tie it to the track, and the
            // negative Grow keeps it smaller.
            fill.Anchors = Anchors.Fill;
            fill.Offset = default;
            fill.Grow = new(-9);
            return track.Add(new Slider(track.Picture("ui_knob", 0, 0, KnobSize, KnobSize).Owner, fill) { Changed = changed });
        }

        public DropDown DropDown(string name, float x, float y, float width, IReadOnlyList<string> options, Action<int> changed)
        {
            var box = on.Panel("btn_dusk_s", x, y, width, 60);
            box.Name = name;
            // Leaves room for the arrow: at a width of 300, the caption ends at 252 and the arrow
            // begins at 258.
            var caption = box.Text("", Margin, 0, width - 2 * Margin - 30, 54, 22, Tone.Dusk, align: 0);
            box.Picture("ic_down", width - Margin - 24, 15, 24, 24);
            var list = box.Panel("ui_row", 0, 0, width, 0);
            // The list starts with no height and gets it from its options.
            list.Add(new Column { FitHeight = true, Padding = new(8, 10) });
            var dropDown = box.Add(new DropDown(caption, list, Option) { Options = options, Changed = changed });
            list.Add(new ClosesOnEscape(dropDown.Close));
            return dropDown;

            SceneObject Option()
            {
                // 16 is the column's padding of 8 on both sides. The text's 10 plus that 8 make
                // 18, in line with the caption.
                var option = new SceneObject("option", width - 16, OptionHeight) { new Button() };
                option.Text("", Margin - 8, 0, width - 2 * Margin, OptionHeight, 22, align: 0);
                return option;
            }
        }
    }
}
