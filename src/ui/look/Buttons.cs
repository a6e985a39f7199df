namespace Zephra;

/// <summary>Builds buttons and switches. Positions are given as in <see cref="Look"/>.</summary>
public static class Buttons
{
    /// <summary>How far the middle of a large button's face is above the middle of the button, in canvas units.</summary>
    const float LargeLift = 7;

    /// <summary>How far the middle of a smaller button's face is above the middle of the button, in canvas units.</summary>
    const float Lift = 3;

    /// <summary>The distance between the text and the sides of a large button, in canvas units.</summary>
    const float LargeMargin = 28;

    /// <summary>The distance between the text and the sides of a smaller button, in canvas units.</summary>
    const float Margin = 14;

    const float LargeHeight = 98;

    /// <summary>The height of a button's text, in relation to the font size. It leaves no room for a second line.</summary>
    const float TextHeight = 1.92f;

    /// <summary>The size of the icon beside a text, in relation to the font size.</summary>
    const float GlyphSize = 1.28f;

    extension(SceneObject on)
    {
        /// <summary>Adds the main button of a screen. A screen only has one.</summary>
        public Button MainButton(string name, string text, float y, Action<SceneObject> tapped, float height = 120, float size = 45) =>
            on.Button(name, text, 146, y, 348, height, size, Tone.Leaf, tapped);

        /// <summary>Adds a main button that isn't on a card. It has a shadow of its own.</summary>
        public SceneObject LoneButton(string name, string text, float y, Action<SceneObject> tapped, float size = 45)
        {
            var place = on.Put(new("place"), 0, 0, Canvas.Width, Canvas.Height);
            place.Picture("ui_shadow", 120, y + 8, 400, 140);
            place.MainButton(name, text, y, tapped, size: size);
            return place;
        }

        public Button Button(string name, string text, float x, float y, float width, float height, float size, Tone tone,
            Action<SceneObject> tapped, string? glyph = null)
        {
            bool isLarge = height >= LargeHeight;
            var button = on.PictureButton(name, Face(tone, isLarge), x, y, width, height, tapped);
            float margin = isLarge ? LargeMargin : Margin;
            float faceHeight = height - 2 * (isLarge ? LargeLift : Lift), textHeight = Math.Min(faceHeight, size * TextHeight);
            button.Owner.Inscription(text, margin, (faceHeight - textHeight) / 2, width - 2 * margin, textHeight, size, tone, glyph);
            return button;
        }

        /// <summary>
        /// Adds a button that starts a video ad. As the ad takes a while, clicks that were meant for something else don't start it.
        /// </summary>
        public Button VideoButton(string name, string text, float x, float y, float width, float height, float size,
            Action<SceneObject> tapped, Tone? tone = null)
        {
            var button = on.Button(name, text, x, y, width, height, size, tone ?? Tone.Azure, tapped, "ic_video");
            button.CostsSomething = true;
            return button;
        }

        /// <summary>Adds a centred text and, if a glyph is given, an icon beside it.</summary>
        Label Inscription(string text, float x, float y, float width, float height, float size, Tone tone, string? glyph)
        {
            var face = on.Put(new("face"), x, y, width, height);
            if (glyph == null) return face.Text(text, 0, 0, width, height, size, tone);
            float side = size * GlyphSize, spacing = size * 0.3f, room = width - side - spacing;
            face.Picture(glyph, 0, 0, side, side);
            face.Add(new Row(spacing));
            var caption = face.Text(text, 0, 0, room, height, size, tone);
            caption.Owner.Add(new FitText(room) { FitHeight = false });
            return caption;
        }

        /// <summary>Adds a dark tile with a white icon.</summary>
        public Button TileButton(string name, string glyph, float x, float y, float width, float height, Action<SceneObject> tapped)
        {
            var button = on.PictureButton(name, "btn_item", x, y, width, height, tapped);
            float side = width * 0.58f;
            button.Owner.Picture(glyph, (width - side) / 2, (height - side) / 2 - Lift, side, side);
            return button;
        }

        public Button PictureButton(string name, string sprite, float x, float y, float width, float height, Action<SceneObject> tapped)
        {
            var button = on.Panel(sprite, x, y, width, height);
            button.Name = name;
            return button.Add(new Button(tapped));
        }

        /// <summary>
        /// Adds one of up to three buttons below the header that switch between views of a page. Exactly one of them is on.
        /// </summary>
        public Toggle GroupButton(string name, string text, string glyph, float x, Action<bool> changed)
        {
            var button = on.Put(new(name), x, 0, 196, 68);
            return button.Add(new Toggle(Face("btn_green_s", Tone.Leaf), Face("btn_dusk_s", Tone.Dusk)) { Changed = changed });

            SceneObject Face(string sprite, Tone tone)
            {
                var face = button.Panel(sprite, 0, 0, 196, 68);
                face.Inscription(text, Margin, 7, 196 - 2 * Margin, 48, 24, tone, glyph);
                return face;
            }
        }

        // ---- Switches ----

        public Toggle Switch(string name, float x, float y, Action<bool> changed) => on.RowToggle(name, "ui_toggle", x, y, 90, 50, changed);

        public Toggle TickBox(string name, Action<bool> changed) => on.RowToggle(name, "ui_check", 21, 22, 58, 60, changed);

        /// <summary>
        /// Makes the whole row a switch that can be tapped anywhere, also on its text. Must be called after the other parts of the row were
        /// added.
        /// </summary>
        Toggle RowToggle(string name, string sprite, float x, float y, float width, float height, Action<bool> changed)
        {
            on.Name = name;
            on.Picture($"{sprite}_off", x, y, width, height); // stays below the other picture, which may take a moment to load
            var picture = on.Picture($"{sprite}_on", x, y, width, height);
            on.Add(new ReadingOrder());
            return on.Add(new Toggle(picture.Owner) { PressedScale = 0.98f, Changed = changed });
        }

        /// <summary>Adds a switch with two sides. Exactly one of them is on, at first the left one.</summary>
        public (Toggle Left, Toggle Right) TwoWaySwitch((string Text, string Glyph) left, (string Text, string Glyph) right,
            float x, float y, float width, float height)
        {
            var track = on.Panel("ui_pill", x, y, width, height);
            track.Add(new ToggleGroup());
            var (first, second) = (Half(track, left, 0), Half(track, right, width / 2));
            first.Value = true;
            return (first, second);

            Toggle Half(SceneObject track, (string Text, string Glyph) says, float x)
            {
                var half = track.Put(new(says.Text), x, 0, width / 2, height);
                var on = half.Panel("btn_dusk_s", 2, 1, width / 2 - 4, height - 3);
                on.Inscription(says.Text, 14, 0, on.Width - 28, on.Height - 2, 22, Tone.Dusk, says.Glyph);
                var off = half.Put(new("off") { new Fade(0.7f) }, 2, 0, on.Width, height - 3);
                off.Inscription(says.Text, 14, 0, on.Width - 28, height - 3, 22, Tone.Mute, says.Glyph);
                return half.Add(new Toggle(on, off));
            }
        }
    }

    extension(Button button)
    {
        public Label Caption => button.Owner.All<Label>(withInactive: true).First();
    }

    static string Face(Tone tone, bool isLarge) =>
        tone == Tone.Leaf ? isLarge ? "btn_green_long" : "btn_green_s"
        : tone == Tone.Vermilion ? "btn_red_s"
        : tone == Tone.Azure ? "btn_blue_s"
        : tone == Tone.Gold ? "btn_gold_s"
        : tone == Tone.Violet ? "btn_purple_s"
        : tone == Tone.Pink ? "btn_pink_s"
        : tone == Tone.Aqua ? "btn_aqua_s"
        : tone == Tone.Mute ? isLarge ? "btn_mute_long" : "btn_mute_s"
        : "btn_dusk_s";
}
