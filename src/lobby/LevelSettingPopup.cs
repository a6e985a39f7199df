namespace Zephra;

/// <summary>The game's settings. Returns "help" if the player wants to read how the game is played.</summary>
public sealed class LevelSettingPopup : BasePopupHandler<string>
{
    const float CardWidth = 508, Left = 102, Width = 436, ButtonWidth = 212;

    /// <summary>The distance from the card's upper edge to the first row, in canvas units.</summary>
    const float Head = 70;

    /// <summary>The distance from one row of settings to the next, in canvas units.</summary>
    const float RowRoom = 72;

    /// <summary>The distance from one row of buttons to the next, in canvas units.</summary>
    const float ButtonRoom = 74;

    /// <summary>The space below the last row, in canvas units.</summary>
    const float Foot = 36;

    /// <summary>The y coordinate of the message "Copied!", in canvas units upwards from the middle of the screen.</summary>
    const float CopiedY = -330;

    const string ToRules = "help";

    static readonly (DeviceLanguage Language, string Name)[] languages =
    [
        (DeviceLanguage.English, "English"), (DeviceLanguage.German, "Deutsch"), (DeviceLanguage.Spanish, "Español"),
        (DeviceLanguage.French, "Français"), (DeviceLanguage.Russian, "Русский"), (DeviceLanguage.Arabic, "العربية"),
        (DeviceLanguage.Thai, "ไทย"), (DeviceLanguage.ChineseSimplified, "简体中文"), (DeviceLanguage.Japanese, "日本語"),
        (DeviceLanguage.Korean, "한국어"),
    ];

    readonly SceneObject body;
    float row;

    public LevelSettingPopup() => body = Look.Popup(this, _ => Answer());

    public static async Task Open()
    {
        if (await Open<LevelSettingPopup>() == ToRules) await HowToPlayPopup.Open();
    }

    protected override void Fill(object? param) => ShowSettings();

    /// <summary>Shows the settings anew. Buttons that aren't offered now leave no gap.</summary>
    void ShowSettings()
    {
        var buttons = Buttons().ToArray();
        float height = Head + 3 * RowRoom + 4 + (buttons.Length + 1) / 2 * ButtonRoom + (KaironHelper.UserId == null ? 0 : 62) + Foot;
        float top = 569 - height / 2;
        body.Clear();
        body.Card(top, height, "SETTINGS", width: CardWidth);
        Decoration.SnowOnCard(body, top);
        body.CloseButton(top, _ => Answer(), CardWidth);
        row = top + Head;
        Switch("ic_sound", "Sound", "toggleSound", OnClickSound).SetQuietly(KzSoundHelper.IsOn);
        Switch("ic_bell", "Notifications", "togglePush", OnClickPush).SetQuietly(LocalPush.IsEnabled);
        string[] names = [.. languages.Select(known => known.Name)];
        var well = Row("ic_language");
        var choice = well.DropDown("language", 66, 2, 355, names, OnChooseLanguage);
        choice.SetQuietly(Array.FindIndex(languages, known => known.Language == LocalizationHelper.Manager.GetLanguage()));
        choice.Owner.Add(new ReadingOrder());
        well.Add(new ReadingOrder());
        row += 4;
        foreach (var (i, (name, text, glyph, tone, tapped)) in buttons.Index())
            body.Button(name, text, Left + i % 2 * (Width - ButtonWidth), row + i / 2 * ButtonRoom, ButtonWidth, 66, 21, tone,
                _ => tapped().Forget(), glyph);
        if (KaironHelper.UserId is { } id) ShowId(id, top + height - Foot - 56);
    }

    SceneObject Row(string glyph)
    {
        var well = body.Panel("ui_well", Left, row, Width, 62);
        well.Picture(glyph, 18, 13, 35, 35).Color = Tone.Text;
        row += RowRoom;
        return well;
    }

    Toggle Switch(string glyph, string text, string name, Action<bool> changed)
    {
        var well = Row(glyph);
        well.Text(text, 66, 0, 250, 62, 24, align: 0);
        return well.Switch(name, 331, 6, changed);
    }

    IEnumerable<(string Name, string Text, string Glyph, Tone Tone, Func<Task> Tapped)> Buttons()
    {
        if (KaironHelper.IsSocialLoggedIn)
            yield return ("btnSignOut", "Sign out", SocialMark.IconOf(KaironHelper.LoggedInType), Tone.Dusk, () => Do(SignOut));
        else if (MultiPlatformUtility.IsDataSyncSupported)
            yield return ("btnSave", "Save game", "ic_cloud_up", Tone.Azure, () => Do(DatasyncPopup.Open));
        // The name can be changed once the player can join a team.
        if (UserNickNameManager.CanChangeName() && TeamManager.IsAvailableLevel)
            yield return ("btnChangeName", "Change name", "ic_edit", Tone.Dusk, () => Do(ChangeName));
        yield return ("btnHelp", "Help", "ic_help", Tone.Dusk, ReadRules);
        yield return ("btnContact", "Contact us", "ic_chat", Tone.Dusk, () => Do(Contact));
        // A player who was never asked about personal ads has no answer to change.
        if (Platform.IsAskedAboutAds)
            yield return ("btnGDPR", "Ad settings", "ic_shield", Tone.Dusk, () => Do(KzConsentHelper.ShowOptOutAdsSettingAsync));
        yield return ("btnDeleteAccount", "Delete account", "ic_trash", Tone.Dusk, () => Do(AccountRemover.ShowDeleteAccountPopup));
    }

    void ShowId(string id, float y)
    {
        var well = body.Panel("ui_well", Left, y, Width, 46);
        well.Name = "btnCopyId";
        var label = well.Text("", 16, 0, 368, 46, 20);
        label.Say(new("Your ID : <u>{0}</u>", id));
        label.Color = Tone.SecondText;
        well.Picture("ic_copy", 393, 10, 25, 25).Color = Tone.SecondText;
        well.Add(new Button(_ =>
        {
            Keyboard.WriteClipboard(id);
            MessageBoxAnim.Show("Copied!", 2000, CopiedY);
        }));
    }

    public override void OnWillLeave()
    {
        MessageBoxAnim.Kill();
        base.OnWillLeave();
    }

    // ---- What the buttons do ----

    /// <summary>Runs an action, and updates the settings afterwards, as it may have changed them.</summary>
    async Task Do(Func<Task> action)
    {
        if (!CanPress) return;
        KzSoundHelper.Play(ButtonSound);
        await action();
        if (!Leaving.IsCancellationRequested) ShowSettings();
    }

    Task ReadRules()
    {
        Answer(ToRules);
        return Task.CompletedTask;
    }

    static async Task SignOut()
    {
        if (await DatasyncSignOutPopup.Open()) await DatasyncSignResultPopup.Open(isIn: false);
    }

    static async Task ChangeName()
    {
        if (GlobalNetworkChecker.IsReachable) await ChangeNamePopup.Open();
        else MessageBoxAnim.Show("Please check your internet connection");
    }

    static Task Contact()
    {
        Help.SetCustomMetaData("userid", KaironHelper.UserId);
        Help.SetCustomMetaData("premiumpass season number", $"{PremiumPassManager.CurrentSeasonInfo?.SeasonNumber}");
        Help.SetCustomMetaData("sync id", KaironHelper.GetLoginBridge(KaironHelper.LoggedInType)?.UniqueId);
        Help.ShowHelp();
        return Task.CompletedTask;
    }

    void OnClickSound(bool isOn)
    {
        KzSoundHelper.IsOn = isOn;
        KzSoundHelper.Play(ButtonSound);
    }

    void OnChooseLanguage(int choice)
    {
        KzSoundHelper.Play(ButtonSound);
        LocalizationHelper.Manager.ChangeLanguage(languages[choice].Language);
    }

    void OnClickPush(bool isOn)
    {
        LocalPush.IsEnabled = isOn;
        KzSoundHelper.Play(ButtonSound);
    }
}
