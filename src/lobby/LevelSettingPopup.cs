namespace Zephra;

/// The game's settings. Answers whether the player wants to read the rules.
public sealed class LevelSettingPopup : BasePopupHandler<bool>
{
    const float CardWidth = 508, Left = 102, Width = 436;

    /// Of the card with one button, and of another button.
    const float Height = 338, ButtonRoom = 74;

    static readonly (DeviceLanguage Language, string Name)[] languages =
    [
        (DeviceLanguage.English, "English"), (DeviceLanguage.German, "Deutsch"), (DeviceLanguage.Spanish, "Español"),
        (DeviceLanguage.French, "Français"), (DeviceLanguage.Russian, "Русский"), (DeviceLanguage.Arabic, "العربية"),
        (DeviceLanguage.Thai, "ไทย"), (DeviceLanguage.ChineseSimplified, "简体中文"), (DeviceLanguage.Japanese, "日本語"),
        (DeviceLanguage.Korean, "한국어"),
    ];

    readonly Toggle toggleSound;
    readonly DropDown language;

    public LevelSettingPopup()
    {
        // Who was never asked has nothing to think over.
        bool isAsked = Platform.IsNeedTargetingAdsAgree;
        float height = isAsked ? Height + ButtonRoom : Height, top = 569 - height / 2;
        var body = Look.Popup(this);
        body.Card(top, height, "SETTINGS", width: CardWidth);
        body.CloseButton(top, _ => Answer(), CardWidth);

        var sound = Row("ic_sound", top + 70);
        sound.Text("Sound", 66, 0, 250, 62, 24, align: 0);
        toggleSound = sound.Switch("toggleSound", 331, 6, OnClickSound);
        string[] names = [.. languages.Select(known => known.Name)];
        language = Row("ic_language", top + 142).DropDown("language", 66, 2, 355, names, OnChooseLanguage);
        Button("btnHelp", "Help", "ic_help", top + 218, () => Answer(true));
        if (isAsked) Button("btnGDPR", "Ad settings", "ic_shield", top + 218 + ButtonRoom, OnClickGDPR);

        SceneObject Row(string glyph, float y)
        {
            var row = body.Panel("ui_well", Left, y, Width, 62);
            row.Picture(glyph, 18, 13, 35, 35).Color = Tone.Text;
            return row;
        }

        void Button(string name, string text, string glyph, float y, Action tapped) =>
            body.Button(name, text, Left, y, Width, 66, 24, Tone.Dusk, _ => tapped(), glyph);
    }

    public static Task<bool> Open() => Open<LevelSettingPopup>(popup => popup.ShowSettings());

    void ShowSettings()
    {
        toggleSound.SetQuietly(KzSoundHelper.EnableBGM);
        language.SetQuietly(Array.FindIndex(languages, known => known.Language == LocalizationHelper.Manager.GetLanguage()));
    }

    /// Effects and music are one here.
    static void OnClickSound(bool isOn)
    {
        KzSoundHelper.EnableSFX = KzSoundHelper.EnableBGM = isOn;
        KzSoundHelper.Play("btn");
    }

    static void OnChooseLanguage(int choice)
    {
        KzSoundHelper.Play("btn");
        LocalizationHelper.Manager.ChangeLanguage(languages[choice].Language);
    }

    static void OnClickGDPR()
    {
        KzSoundHelper.Play("btn");
        KzConsentHelper.ShowOptOutAdsSettingAsync().Forget();
    }
}
