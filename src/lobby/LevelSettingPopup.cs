namespace Zephra;

/// The game's settings. It closes with "help" when the player wants to read the rules.
public sealed class LevelSettingPopup : BasePopupHandler
{
    const float CardTop = 400, CardWidth = 508, CardHeight = 338, Left = 102, Width = 436;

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
        var body = Look.Popup(this);
        body.Card(CardTop, CardHeight, "SETTINGS", width: CardWidth);
        body.CloseButton(CardTop, _ => Answer(), CardWidth);

        var row = Row("ic_sound", 470);
        row.Text("Sound", 66, 0, 250, 62, 24, align: 0);
        toggleSound = row.Switch("toggleSound", 331, 6, OnClickSound);
        language = Row("ic_language", 542).DropDown("language", 66, 2, 355, [.. languages.Select(known => known.Name)], OnChooseLanguage);

        // Who was never asked has nothing to think over.
        bool isAsked = Platform.IsNeedTargetingAdsAgree;
        body.Button("btnHelp", "Help", Left, 618, isAsked ? 212 : Width, 66, 21, Tone.Dusk, _ => Answer("help"), "ic_help");
        if (isAsked) body.Button("btnGDPR", "Ad settings", 326, 618, 212, 66, 21, Tone.Dusk, _ => OnClickGDPR(), "ic_shield");

        SceneObject Row(string glyph, float y)
        {
            var row = body.Panel("ui_well", Left, y, Width, 62);
            row.Picture(glyph, 18, 13, 35, 35).Color = Tone.Text;
            return row;
        }
    }

    protected override bool IsDestroyAfterClose => false;

    public override void OnWillEnter(object? param)
    {
        KzSoundHelper.Play("popup");
        toggleSound.SetQuietly(KzSoundHelper.EnableBGM);
        language.SetQuietly(Array.FindIndex(languages, known => known.Language == LocalizationHelper.Manager.GetLanguage()));
    }

    public override void OnWillLeave() => KzSoundHelper.Play("popup");

    public override void OnEscape()
    {
        if (CanPress) ClosePopup();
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
