namespace Zephra;

/// <summary>
/// Builds the parts of screens. All of them are placed by x, y, width and height in canvas units, counted from the upper left corner of the
/// object that they're put on.
/// </summary>
public static class Look
{
    /// <summary>How fast the pinwheel turns, in degrees per second: a full turn takes 1.2 s.</summary>
    const float PinwheelSpeed = -300;

    /// <summary>
    /// Builds a popup's object with a curtain over the screen, and returns the body for the popup's parts, which is as large as the screen.
    /// With `isAtOnce`, the popup appears at once with a small bounce, for popups that the player opens in the middle of something.
    /// </summary>
    public static SceneObject Popup(PopupHandler popup, Action<SceneObject>? curtainTapped = null, bool isAtOnce = false)
    {
        var screen = Canvas.Screen(popup.GetType().Name, 0);
        var body = new SceneObject("body", Canvas.Width, Canvas.Height);
        var curtain = new Curtain();
        var behind = new SceneObject("curtain", Canvas.Width, Canvas.Height) { curtain };
        if (curtainTapped != null) behind.Add(new CurtainTap(curtainTapped));
        screen.Add(behind);
        screen.Add(body);
        screen.Add(popup);
        screen.Add<Component>(isAtOnce ? new CustomPopupAnimation(body, curtain) : new ScaleAnimation(body, curtain)
        {
            InStartScale = new(0.85f), InFadeRoot = true,
            OutEndScale = new(0.85f), OutDuration = 0.15f, OutEaseType = Ease.InQuad, OutFadeRoot = true,
        });
        return body;
    }

    extension(Picture picture)
    {
        /// <summary>
        /// Centres the picture between the sides of the screen, with the given lower edge and height. Its width follows from the sprite.
        /// </summary>
        public void Stand(float bottom, float height)
        {
            picture.FitSize();
            float width = height * picture.Owner.Width / picture.Owner.Height;
            picture.Owner.Parent!.Put(picture.Owner, (Canvas.Width - width) / 2, bottom - height, width, height);
        }
    }

    extension(SceneObject on)
    {
        /// <summary>Places a part and sets its size. Adds the part first if it's not on this object yet.</summary>
        public SceneObject Put(SceneObject part, float x, float y, float width, float height)
        {
            part.Size = new(width, height);
            part.Anchors = Anchors.TopLeft;
            part.Offset = new(x + width / 2, -y - height / 2);
            on.Add(part);
            return part;
        }

        /// <summary>Destroys all children of the object before the call returns.</summary>
        public void Clear()
        {
            foreach (var part in on.Children.ToArray()) part.DestroyNow();
        }

        /// <summary>Adds a sprite. Taps go through it.</summary>
        public Picture Picture(string sprite, float x, float y, float width, float height) =>
            on.Put(new(sprite), x, y, width, height).Add(new Picture(sprite) { TakesPointer = false });

        /// <summary>Adds small stars. X and Y are their centres.</summary>
        public void Sparks(params ReadOnlySpan<(float X, float Y, float Size)> places)
        {
            foreach (var (x, y, size) in places) on.Picture("fx_spark", x - size / 2, y - size / 2, size, size);
        }

        /// <summary>Adds a part with a background, on which other parts can be put.</summary>
        public SceneObject Panel(string sprite, float x, float y, float width, float height)
        {
            var panel = on.Put(new(sprite), x, y, width, height);
            panel.Add(new Picture(sprite));
            return panel;
        }

        /// <summary>Adds a text, which is translated. An empty text can be set later.</summary>
        public Label Text(string text, float x, float y, float width, float height, float size, Tone? tone = null, float align = 0.5f)
        {
            var label = on.Put(new("text"), x, y, width, height).Add(new Label("", (tone ?? Tone.Paper).Letters(size, align)));
            if (text != "") label.Say(text);
            return label;
        }

        /// <summary>Adds a text that a player has written: on one line, not translated, without tags.</summary>
        public Label PlayerText(string text, float x, float y, float width, float height, float size, Tone? tone = null, float align = 0)
        {
            var label = on.Text("", x, y, width, height, size, tone, align);
            label.Style = label.Style with { Literal = true, MaxLines = 1 };
            label.Text = text;
            return label;
        }

        /// <summary>Adds a turning pinwheel, which shows that the player has to wait.</summary>
        public SceneObject Pinwheel(float x, float y, float size)
        {
            var wheel = on.Picture("img_pinwheel", x, y, size, size).Owner;
            wheel.Add(new ShineRotate(PinwheelSpeed));
            return wheel;
        }

        /// <summary>Adds a kite that lies on a cloud, for when there's no connection. X and Y are the centre of the larger cloud.</summary>
        public void BecalmedKite(float x, float y, float scale = 1)
        {
            var scene = on.Put(new("becalmed"), x, y, 0, 0);
            scene.Scale = new(scale);
            scene.Picture("img_cloud", -196, -64, 160, 80);
            scene.Picture("img_kite", -57, -109, 82, 143).Owner.Rotation = -24;
            scene.Picture("img_cloud", -110, -55, 220, 110).Owner.Scale = new(-1, 1);
        }

        /// <summary>
        /// Adds a message for an empty list or tab. It shows nothing until one of its methods is called. By default, its colours fit on the
        /// sky.
        /// </summary>
        public ListState ListState(float x, float y, float width, float height, Tone? tone = null) =>
            on.Put(new("state"), x, y, width, height).Add(new ListState(tone ?? Tone.Ink));

        /// <summary>
        /// Adds the header of a page. Must be called after the content that scrolls below the header was added. The lobby's settings button
        /// and rubies fit beside the title.
        /// </summary>
        public void Header(string title)
        {
            var band = on.Put(new("header"), 0, 0, Canvas.Width, 104);
            band.Add(new HeaderBand());
            band.Text(title, 100, 22, 318, 58, 33, Tone.Ink);
        }

        /// <summary>
        /// Adds a speech bubble whose tail points towards a position. Returns the bubble, to which its contents have to be added.
        /// </summary>
        public SceneObject Bubble(float x, float y, float width, float height, float towardsX, float towardsY)
        {
            // The bubble's thick lower edge is outside of its face, which the tail has to touch.
            const float above = 9.5f, below = 3.5f, beside = 8.5f;
            var bubble = on.Panel("ui_bubble", x, y, width, height);
            var (along, down) = (towardsX - x, towardsY - y);
            var (tailX, tailY, turn) =
                down > height ? (along, height + below, 0)
                : down < 0 ? (along, -above, 180)
                : along < 0 ? (-beside, down, -90)
                : (width + beside, down, 90);
            bubble.Picture("ui_bubble_tail", tailX - 20, tailY - 13, 40, 26).Owner.Rotation = turn;
            return bubble;
        }

        // ---- Cards ----

        /// <summary>Adds a card in the middle of the screen with its title on a ribbon. Returns the title.</summary>
        public Label Card(float y, float height, string title, float size = 39, float width = 520, Tone? tone = null)
        {
            tone ??= Tone.Azure;
            on.Picture("ui_shadow", 0, 0, 0, 0);
            on.Panel("ui_popup", 0, 0, 0, 0);
            on.ResizeCard(y, height, width);
            // The ribbon juts out of the card. A click on it mustn't close the popup.
            on.Picture(Ribbon(tone), 92, y - 28, 456, 96).TakesPointer = true;
            return on.Text(title, 150, y - 18, 340, 52, size, tone);
        }

        /// <summary>Changes the colour of a card's ribbon and of the title on it.</summary>
        public void SetRibbon(Label title, Tone tone)
        {
            on.Find("ui_ribbon")!.Get<Picture>()!.Name = Ribbon(tone);
            title.Style = tone.Letters(title.Style.Size);
        }

        /// <summary>Changes the size of the card. Its contents stay where they are.</summary>
        public void ResizeCard(float y, float height, float width = 520)
        {
            float x = (Canvas.Width - width) / 2;
            on.Put(on.Find("ui_shadow")!, x - 26, y + 2, width + 52, height + 32);
            on.Put(on.Find("ui_popup")!, x, y, width, height);
        }

        /// <summary>Adds the button in the upper right corner of a card.</summary>
        public Button CloseButton(float cardY, Action<SceneObject> tapped, float cardWidth = 520) =>
            on.PictureButton("btnClose", "btn_close", (Canvas.Width + cardWidth) / 2 - 45, cardY + 6, 62, 64, tapped);

        /// <summary>Adds the button in the upper left corner of a card.</summary>
        public Button HelpButton(float cardY, Action<SceneObject> tapped, float cardWidth = 520) =>
            on.PictureButton("btnHelp", "ui_help", (Canvas.Width - cardWidth) / 2 - 17, cardY + 6, 62, 64, tapped);
    }

    static string Ribbon(Tone tone) =>
        tone == Tone.Gold ? "ui_ribbon_gold"
        : tone == Tone.Leaf || tone == Tone.Emerald ? "ui_ribbon_green"
        : tone == Tone.Vermilion ? "ui_ribbon_red"
        : tone == Tone.Violet ? "ui_ribbon_violet"
        : tone == Tone.Pink ? "ui_ribbon_pink"
        : tone == Tone.Aqua ? "ui_ribbon_aqua"
        : tone == Tone.Dusk ? "ui_ribbon_dusk"
        : "ui_ribbon";
}
