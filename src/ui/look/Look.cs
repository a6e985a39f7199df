using System.Numerics;

namespace Zephra;

/// What screens are made of. Everything is put where a drawing of the screen shows it: x, y, width and height in canvas units,
/// counted from the top left corner of the object it's put on.
public static class Look
{
    /// From the middle of a button up to the middle of its face, on large and on other ones.
    const float LargeLift = 7, Lift = 3;
    const float LargeHeight = 98;

    /// The popup's own object with a curtain over the screen. Its parts belong on the body, which is as large as the screen.
    public static SceneObject Popup(PopupHandler popup, Action<SceneObject>? curtainTapped = null)
    {
        var screen = Canvas.Screen(popup.GetType().Name, 0);
        var body = new SceneObject("body", Canvas.Width, Canvas.Height);
        var curtain = new Curtain(curtainTapped);
        screen.Add(new SceneObject("curtain", Canvas.Width, Canvas.Height) { curtain });
        screen.Add(body);
        screen.Add(popup);
        screen.Add(new ScaleAnimation(body, curtain)
        {
            InStartScale = new(0.85f), InFadeRoot = true,
            OutEndScale = new(0.85f), OutDuration = 0.15f, OutEaseType = Ease.InQuad, OutFadeRoot = true,
        });
        return body;
    }

    extension(SceneObject on)
    {
        /// Moves a part to its place here.
        public SceneObject Put(SceneObject part, float x, float y, float width, float height)
        {
            part.Size = new(width, height);
            part.Anchors = Anchors.TopLeft;
            part.Offset = new(x + width / 2, -y - height / 2);
            on.Add(part);
            return part;
        }

        /// Taps go through it.
        public Picture Picture(string sprite, float x, float y, float width, float height) =>
            on.Put(new(sprite), x, y, width, height).Add(new Picture(sprite) { TakesPointer = false });

        /// Something to put other parts on.
        public SceneObject Panel(string sprite, float x, float y, float width, float height)
        {
            var panel = on.Put(new(sprite), x, y, width, height);
            panel.Add(new Picture(sprite));
            return panel;
        }

        /// Follows the player's language, unless it's empty at first and filled by code.
        public Label Text(string text, float x, float y, float width, float height, float size, Tone? tone = null, float align = 0.5f)
        {
            var label = on.Put(new("text"), x, y, width, height).Add(new Label(text, (tone ?? Tone.Paper).Letters(size, align)));
            if (text != "") label.Owner.Add(new LocalizationText(text));
            return label;
        }

        /// What a player has written, as it is, on one line.
        public Label PlayerText(string text, float x, float y, float width, float height, float size, Tone? tone = null, float align = 0)
        {
            var label = on.Text("", x, y, width, height, size, tone, align);
            label.Style = label.Style with { Literal = true, MaxLines = 1 };
            label.Text = text;
            return label;
        }

        // ---- Cards ----

        /// In the middle of the screen; its title, on a ribbon, is returned.
        public Label Card(float y, float height, string title, float size = 39, float width = 520)
        {
            float x = (Canvas.Width - width) / 2;
            on.Picture("ui_shadow", x - 26, y + 2, width + 52, height + 32);
            on.Panel("ui_popup", x, y, width, height);
            on.Picture("ui_ribbon", 92, y - 28, 456, 96);
            return on.Text(title, 150, y - 18, 340, 52, size, Tone.Azure);
        }

        /// On the upper right corner of a card.
        public Button CloseButton(float cardY, Action<SceneObject> tapped, float cardWidth = 520) =>
            on.RoundButton("btnClose", "btn_close", (Canvas.Width + cardWidth) / 2 - 14, cardY + 38, tapped);

        /// On the upper left one.
        public Button HelpButton(float cardY, Action<SceneObject> tapped, float cardWidth = 520) =>
            on.RoundButton("btnHelp", "ui_help", (Canvas.Width - cardWidth) / 2 + 14, cardY + 38, tapped);

        Button RoundButton(string name, string sprite, float middle, float center, Action<SceneObject> tapped)
        {
            var button = on.Panel(sprite, middle - 31, center - 32, 62, 64);
            button.Name = name;
            return button.Add(new Button(tapped));
        }

        // ---- Buttons ----

        /// The screen's one large button.
        public Button MainButton(string name, string text, float y, Action<SceneObject> tapped, float height = 120) =>
            on.Button(name, text, 146, y, 348, height, 45, Tone.Leaf, tapped);

        public Button Button(string name, string text, float x, float y, float width, float height, float size, Tone tone, Action<SceneObject> tapped)
        {
            bool isLarge = height >= LargeHeight;
            var button = on.Panel(Face(tone, isLarge), x, y, width, height);
            button.Name = name;
            float lift = isLarge ? LargeLift : Lift;
            button.Text(text, 14, 0, width - 28, height - 2 * lift, size, tone);
            return button.Add(new Button(tapped));
        }
    }

    extension(Button button)
    {
        public Label Caption => button.Owner.All<Label>(withInactive: true).First();
    }

    /// In the player's language where the text is known. One with a name in it isn't, and is shown as it comes.
    public static void Say(this Label label, string text)
    {
        LocalizationHelper.Manager.TryGetString(text, out string said);
        label.Text = said;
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
