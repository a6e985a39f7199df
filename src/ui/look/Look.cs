namespace Zephra;

/// <summary>
/// Puts together what screens are made of. Every part goes where a drawing of the screen shows it: x, y, width and height in canvas units,
/// counted from the upper left corner of the object it's put on.
/// </summary>
public static class Look
{
    /// <summary>In degrees a second: once round in 1.2 s.</summary>
    const float PinwheelSpeed = -300;

    /// <summary>
    /// A popup's own object with a curtain over the screen. The parts belong on the body, which is as large as the screen. One that the
    /// player calls for in the middle of something is there at once.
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
        /// <summary>In the middle of the screen, so high, in its sprite's proportions.</summary>
        public void Stand(float bottom, float height)
        {
            picture.FitSize();
            float width = height * picture.Owner.Width / picture.Owner.Height;
            picture.Owner.Parent!.Put(picture.Owner, (Canvas.Width - width) / 2, bottom - height, width, height);
        }
    }

    extension(SceneObject on)
    {
        public SceneObject Put(SceneObject part, float x, float y, float width, float height)
        {
            part.Size = new(width, height);
            part.Anchors = Anchors.TopLeft;
            part.Offset = new(x + width / 2, -y - height / 2);
            on.Add(part);
            return part;
        }

        /// <summary>Takes everything off it again, at once.</summary>
        public void Clear()
        {
            foreach (var part in on.Children.ToArray()) part.DestroyNow();
        }

        /// <summary>Taps go through it.</summary>
        public Picture Picture(string sprite, float x, float y, float width, float height) =>
            on.Put(new(sprite), x, y, width, height).Add(new Picture(sprite) { TakesPointer = false });

        /// <summary>Little stars about something splendid, by their middles and sizes.</summary>
        public void Sparks(params ReadOnlySpan<(float X, float Y, float Size)> places)
        {
            foreach (var (x, y, size) in places) on.Picture("fx_spark", x - size / 2, y - size / 2, size, size);
        }

        /// <summary>Something to put other parts on.</summary>
        public SceneObject Panel(string sprite, float x, float y, float width, float height)
        {
            var panel = on.Put(new(sprite), x, y, width, height);
            panel.Add(new Picture(sprite));
            return panel;
        }

        /// <summary>Follows the player's language, unless it's empty at first and filled by code.</summary>
        public Label Text(string text, float x, float y, float width, float height, float size, Tone? tone = null, float align = 0.5f)
        {
            var label = on.Put(new("text"), x, y, width, height).Add(new Label("", (tone ?? Tone.Paper).Letters(size, align)));
            if (text != "") label.Say(text);
            return label;
        }

        /// <summary>What a player has written, as it is, on one line.</summary>
        public Label PlayerText(string text, float x, float y, float width, float height, float size, Tone? tone = null, float align = 0)
        {
            var label = on.Text("", x, y, width, height, size, tone, align);
            label.Style = label.Style with { Literal = true, MaxLines = 1 };
            label.Text = text;
            return label;
        }

        /// <summary>It turns while something is waited for.</summary>
        public SceneObject Pinwheel(float x, float y, float size)
        {
            var wheel = on.Picture("img_pinwheel", x, y, size, size).Owner;
            wheel.Add(new ShineRotate(PinwheelSpeed));
            return wheel;
        }

        /// <summary>No wind: the kite lies on its cloud. The middle of the larger cloud is told.</summary>
        public void BecalmedKite(float x, float y, float scale = 1)
        {
            var scene = on.Put(new("becalmed"), x, y, 0, 0);
            scene.Scale = new(scale);
            scene.Picture("img_cloud", -196, -64, 160, 80);
            scene.Picture("img_kite", -57, -109, 82, 143).Owner.Rotation = -24;
            scene.Picture("img_cloud", -110, -55, 220, 110).Owner.Scale = new(-1, 1);
        }

        /// <summary>For the area of a list or a tab, on the sky unless told; shows nothing until it's told what.</summary>
        public ListState ListState(float x, float y, float width, float height, Tone? tone = null) =>
            on.Put(new("state"), x, y, width, height).Add(new ListState(tone ?? Tone.Ink));

        /// <summary>Belongs above what the page lists. The lobby's gear and rubies have their places beside the title.</summary>
        public void Header(string title)
        {
            var band = on.Put(new("header"), 0, 0, Canvas.Width, 104);
            band.Add(new HeaderBand());
            band.Text(title, 100, 22, 318, 58, 33, Tone.Ink);
        }

        /// <summary>Something that is said, with a tail towards what it's about. The contents are put on it.</summary>
        public SceneObject Bubble(float x, float y, float width, float height, float towardsX, float towardsY)
        {
            const float overlap = 7;
            var bubble = on.Panel("ui_bubble", x, y, width, height);
            var (along, down) = (towardsX - x, towardsY - y);
            var (tailX, tailY, turn) =
                down > height ? (along, height + overlap, 0)
                : down < 0 ? (along, -overlap, 180)
                : along < 0 ? (-overlap, down, -90)
                : (width + overlap, down, 90);
            bubble.Picture("ui_bubble_tail", tailX - 20, tailY - 13, 40, 26).Owner.Rotation = turn;
            return bubble;
        }

        // ---- Cards ----

        /// <summary>In the middle of the screen; its title, on a ribbon, is returned.</summary>
        public Label Card(float y, float height, string title, float size = 39, float width = 520, Tone? tone = null)
        {
            tone ??= Tone.Azure;
            on.Picture("ui_shadow", 0, 0, 0, 0);
            on.Panel("ui_popup", 0, 0, 0, 0);
            on.ResizeCard(y, height, width);
            on.Picture(Ribbon(tone), 92, y - 28, 456, 96).TakesPointer = true; // it juts out of the card, and a click there closes nothing
            return on.Text(title, 150, y - 18, 340, 52, size, tone);
        }

        /// <summary>For a card that isn't azure at the top.</summary>
        public void SetRibbon(Label title, Tone tone)
        {
            on.Find("ui_ribbon")!.Get<Picture>()!.Name = Ribbon(tone);
            title.Style = tone.Letters(title.Style.Size);
        }

        /// <summary>What stands on the card stays where it is.</summary>
        public void ResizeCard(float y, float height, float width = 520)
        {
            float x = (Canvas.Width - width) / 2;
            on.Put(on.Find("ui_shadow")!, x - 26, y + 2, width + 52, height + 32);
            on.Put(on.Find("ui_popup")!, x, y, width, height);
        }

        /// <summary>On the upper right corner of a card.</summary>
        public Button CloseButton(float cardY, Action<SceneObject> tapped, float cardWidth = 520) =>
            on.PictureButton("btnClose", "btn_close", (Canvas.Width + cardWidth) / 2 - 45, cardY + 6, 62, 64, tapped);

        /// <summary>On the upper left one.</summary>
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
