namespace Zephra;

static class UiScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("page-change", stage =>
        {
            Gallery.Sky();
            new SpotlightTransition().TransitionOut(null!);
            stage.Seconds(0.2);
        }),
        new("parts", Parts),
        GalleryScreen.Popup<ErrorPopup>("error", ErrorType.Server),
        GalleryScreen.Popup<ErrorPopup>("error-ad", ErrorType.Ad),
        GalleryScreen.Popup<ConnectedFailPopup>("offline"),
    ];

    /// Everything that the look offers.
    static void Parts(Stage stage)
    {
        static void Nothing(SceneObject tapped) { }

        var screen = Canvas.Screen("parts", 0);
        screen.Add(new Picture("bg_map"));
        screen.TileButton("btnSettings", "ic_gear", 14, 14, 74, 80, Nothing);
        screen.Counter("icon_ruby", 200, 30).Text = "1 250";
        screen.Counter("icon_ruby", 436, 30, plusTapped: Nothing).Text = "1 250";
        screen.TwoWaySwitch("Global", "Friends", 14, 110, 612, 52);
        screen.Card(220, 800, "SETTINGS");
        screen.CloseButton(220, Nothing);
        screen.HelpButton(220, Nothing);
        screen.Countdown(240, 292).Text = "18:40:12";
        var row = screen.Panel("ui_well", 96, 346, 448, 62);
        row.Text("Sound", 66, 0, 200, 62, 24, align: 0);
        row.Switch("sound", 346, 6, _ => { }).Value = true;
        row.Picture("ic_sound", 18, 13, 35, 35).Color = Tone.Text;
        (string Fill, float Rate)[] bars = [("ui_bar_fill", 0.64f), ("ui_bar_fill_aqua", 0.02f), ("ui_bar_fill_green", 1)];
        for (int i = 0; i < bars.Length; i++)
        {
            var bar = screen.Bar(96, 424 + 52 * i, 448, 44, bars[i].Fill);
            bar.Rate = bars[i].Rate;
            bar.Label.Text = $"{bar.Rate * 150:0}/150";
        }
        Tone[] tones = [Tone.Leaf, Tone.Vermilion, Tone.Azure, Tone.Gold, Tone.Violet, Tone.Pink, Tone.Aqua, Tone.Mute, Tone.Dusk];
        for (int i = 0; i < tones.Length; i++)
            screen.Button("btnTone", "Help", 96 + i % 3 * 152, 588 + i / 3 * 74, 144, 66, 21, tones[i], Nothing, "ic_help");
        screen.Button("btnRed", "CANCEL", 96, 816, 216, 78, 31, Tone.Vermilion, Nothing);
        screen.Button("btnBlue", "RESTART", 328, 816, 216, 78, 31, Tone.Azure, Nothing, "ic_replay");
        screen.MainButton("btnOk", "KEEP PLAYING", 900, Nothing);
        screen.SetParent(null);
        stage.Frames(2);
    }
}
