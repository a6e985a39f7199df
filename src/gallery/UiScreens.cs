/*
 * Puts shared parts on bare canvases and opens shared popups, so that they can be looked at
 * without the pages that use them. Parts, States and Fields each fill one canvas from fixed
 * positions, and the short entries in All trigger a single effect or message. Most entries end by
 * letting some time or a few frames pass, which decides the moment of an animation that is seen.
 * Fields also serves the drop-down screen, which goes on from the state that it leaves behind.
 */
namespace Zephra;

/// <summary>Gallery screens of what the other screens share: parts, effects, questions and errors.</summary>
static class UiScreens
{
    /// <summary>
    /// Has tags and an ampersand of its own, to show what becomes of them when a name is put into a
    /// phrase that is itself coloured by tags.
    /// </summary>
    const string OddName = "<b>Tobi</b> & Kiki";

    public static readonly GalleryScreen[] All =
    [
        new("page-change", stage =>
        {
            new SpotlightTransition().TransitionOut(null!);
            // A short wait, so that the transition is caught on its way and not at its end.
            stage.Seconds(0.2);
        }),
        new("screen-lock", stage =>
        {
            ScreenLock.Lock(true);
            stage.Seconds(1);
        }),
        new("parts", Parts),
        new("fields", Fields),
        new("drop-down", stage =>
        {
            Fields(stage);
            stage.Tap("language");
            stage.Tap("language");
            stage.Tap("language");
        }),
        new("states", States),
        new("effects", stage =>
        {
            var screen = Canvas.Screen("effects", 1);
            // Picture returns a component, so the effect is added to its Owner. Panel returns the
            // scene object itself, which is why the button below takes its effect directly.
            screen.Picture("fx_rays", 120, 200, 400, 400).Owner.Add(new ShineRotate(30));
            screen.Picture("img_trophy_big", 220, 300, 200, 200).Owner.Add(new TrophyShineHandelr());
            screen.Panel("btn_gold_s", 200, 640, 240, 96).Add(new PuddingAnimation2());
            screen.Picture("img_medal_gold", 100, 800, 120, 120).Owner.Add(new Rotate());
            screen.Picture("img_kite", 300, 800, 82, 143).Owner.Add(new BounceAnimation(Direction.Vertical, 40));
            screen.SetParent(null);
            stage.Seconds(0.6);
        }),
        new("toast", stage =>
        {
            SampleTabs.Show(0);
            MessageBoxAnim.Show("Your request is pending for arrival");
            stage.Seconds(1);
        }),
        GalleryScreen.Popup("question",
            () => CommonTwoButtonPopup.Open("ARE YOU SURE?", "Do you want to\nleave your team?", "CANCEL", "LEAVE")),
        GalleryScreen.Popup("question-long", () => CommonTwoButtonPopup.Open("KICK MEMBER?",
            new("Do you want to kick\n<color=#B60000>{0}</color> out of your team?", OddName), "CANCEL", "KICK",
            new("<color=#B60000>{0} won't be able to join again.</color>", OddName))),
        GalleryScreen.Popup("error", () => ErrorPopup.Open(ErrorType.Server)),
        GalleryScreen.Popup("error-ad", () => ErrorPopup.Open(ErrorType.Ad)),
        GalleryScreen.Popup("offline", ConnectedFailPopup.Open),
        GalleryScreen.Popup("unsaved", UnsavedPopup.Open),
        GalleryScreen.Popup("unsaved-leave", UnsavedProgress.AskToLeave),
    ];

    /// <summary>Shows the parts that most screens are made of, such as cards, buttons and bars.</summary>
    static void Parts(Stage stage)
    {
        // Stands in for the handlers, so taps on these parts have no effect. The second ruby
        // counter gets it too, to be compared with the one that can't be tapped.
        static void Nothing(SceneObject tapped) { }

        var screen = Canvas.Screen("parts", 0);
        screen.TileButton("btnSettings", "ic_gear", 14, 14, 74, 80, Nothing);
        screen.Counter("icon_ruby", 200, 30).Text = "1 250";
        screen.Counter("icon_ruby", 436, 30, tapped: Nothing).Text = "1 250";
        screen.TwoWaySwitch(("Global", "ic_language"), ("Local", "ic_pin"), 14, 110, 612, 52);
        screen.Card(220, 800, "SETTINGS");
        screen.CloseButton(220, Nothing);
        screen.HelpButton(220, Nothing);
        // A fixed text instead of a running timer keeps the picture the same each time.
        screen.Countdown(240, 292).SetTimerText(Phrase.Foreign("18:40:12"));
        // What is added to this row is placed relative to it, not to the screen.
        var row = screen.Panel("ui_well", 96, 346, 448, 62);
        row.Text("Sound", 66, 0, 200, 62, 24, align: 0);
        row.Picture("ic_sound", 18, 13, 35, 35).Color = Tone.Text;
        row.Switch("sound", 346, 6, _ => { }).Value = true;
        (string Fill, float Rate)[] bars = [("ui_bar_fill", 0.64f), ("ui_bar_fill_aqua", 0.02f), ("ui_bar_fill_green", 1)];
        // Bars are 44 high and 52 apart, from 424 on. The labels turn the rate into a count out of
        // 150: 0.64 gives 96/150, and 0.02 gives 3/150, a fill only about 9 wide.
        for (int i = 0; i < bars.Length; i++)
        {
            var bar = screen.Bar(96, 424 + 52 * i, 448, 44, bars[i].Fill);
            bar.Rate = bars[i].Rate;
            bar.Label.Text = $"{bar.Rate * 150:0}/150";
        }
        Tone[] tones = [Tone.Leaf, Tone.Vermilion, Tone.Azure, Tone.Gold, Tone.Violet, Tone.Pink, Tone.Aqua, Tone.Mute, Tone.Dusk];
        // Fills three columns from left to right: Violet, at index 4, lands in the middle at 248,
        // 662. Nine tones end at 802, just above the next buttons at 816, so a tenth would start
        // at 810 and overlap them.
        for (int i = 0; i < tones.Length; i++)
            screen.Button("btnTone", "Help", 96 + i % 3 * 152, 588 + i / 3 * 74, 144, 66, 21, tones[i], Nothing, "ic_help");
        screen.Button("btnRed", "CANCEL", 96, 816, 216, 78, 31, Tone.Vermilion, Nothing);
        screen.Button("btnBlue", "RESTART", 328, 816, 216, 78, 31, Tone.Azure, Nothing, "ic_replay");
        screen.MainButton("btnOk", "KEEP PLAYING", 900, Nothing);
        screen.SetParent(null);
        stage.Frames(2);
    }

    /// <summary>Shows the messages that take the place of a list.</summary>
    static void States(Stage stage)
    {
        Backdrop.WithoutPage = Sky.Map;
        var screen = Canvas.Screen("states", 0);
        // The four lists are 234 high and 250 apart. Only the last one lies on a well, and so it
        // gets the tone for paper.
        screen.ListState(14, 126, 612, 234).Loading();
        screen.ListState(14, 376, 612, 234).Offline();
        screen.ListState(14, 626, 612, 234).Locked(new("Reach Level {0} to Unlock", 22));
        screen.Panel("ui_well", 14, 876, 612, 234);
        screen.ListState(14, 876, 612, 234, Tone.Paper).Empty();
        screen.SetParent(null);
        stage.Seconds(0.8);
    }

    /// <summary>Shows the fields, sliders and lists in which players enter something: empty, filled, focused and disabled.</summary>
    static void Fields(Stage stage)
    {
        var screen = Canvas.Screen("fields", 0);
        screen.Card(150, 850, "SETTINGS");
        screen.Field("name", "Search", 96, 220, 448);
        screen.Field("long", "", 96, 300, 448).Value = "Too long to be seen from its beginning to its end";
        screen.Field("off", "", 96, 380, 448).Value = "Cloud Walkers";
        screen.Field("lines", "", 96, 460, 448, 150, isMultiline: true).Value = "Everybody is welcome.\nمرحبا بالجميع";
        var slider = screen.Slider("speed", 96, 640, 448, _ => { });
        slider.Value = 0.4f;
        // Two sliders of 210 with a gap of 28 take the same 448 as the one above. The right one is
        // given no value, to show the state it starts in.
        screen.Slider("full", 96, 700, 210, _ => { }).Value = 1;
        screen.Slider("empty", 334, 700, 210, _ => { });
        screen.DropDown("language", 96, 760, 300, ["English", "한국어", "日本語"], _ => { }).Value = 1;
        screen.SetParent(null);
        // Looks the field up by the name it was given above, so both have to change together.
        World.Find("off")!.Get<InputField>()!.Interactable = false;
        stage.Tap("long");
        // Control is held while A is pressed, which selects the whole text of the field tapped
        // before. It has to be released again, or later key presses would still count as
        // shortcuts.
        Keyboard.Down(Key.Control);
        stage.Press(Key.A);
        Keyboard.Up(Key.Control);
        stage.Frames(2);
    }
}
