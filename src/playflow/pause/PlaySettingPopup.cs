/*
 * Offers the choices of a paused level and reports the chosen one as a string. The constructor
 * builds the controls, and Fill then fits them to the current mode. Home, help, restart and play
 * end the menu through Answer, and whoever awaits Open has to act on the result. Sound and terms
 * are handled here and give no answer.
 */
namespace Zephra;

/// <summary>The pause menu of a level. If the player closes it without a choice, the level goes on.</summary>
public sealed class PlaySettingPopup : BasePopupHandler<string>
{
    /// <summary>
    /// The possible answers. Restart has the same value as QuitPopup.Restart.
    /// </summary>
    public const string KeepPlaying = "keepplay", Home = "home", HowToPlay = "help", Restart = "reset";

    const float CardTop = 329, CardWidth = 508, CardHeight = 455;

    /// <summary>How much shorter the card is if the level can't be restarted, in canvas units.</summary>
    const float WithoutRestart = 95;

    readonly SceneObject body, playButton, restartButton;
    readonly Toggle sound;

    public PlaySettingPopup()
    {
        body = Look.Popup(this, _ => Answer(), isAtOnce: true);
        body.Card(CardTop, CardHeight, "PAUSE", width: CardWidth);
        Decoration.SnowOnCard(body, CardTop, CardWidth);
        body.CloseButton(CardTop, _ => Answer(), CardWidth);
        Tile("btnHome", "ic_home", "Home", 111, () => Answer(Home));
        Tile("btnHelp", "ic_help", "Help", 219, () => Answer(HowToPlay));
        // Built without Tile, since it needs two faces and a Toggle; its position and size must
        // match the other tiles.
        var soundTile = body.Put(new("btnSound"), 327, 416, 94, 98);
        SceneObject on = Face(soundTile, "btn_item_on", "ic_sound", "On"), off = Face(soundTile, "btn_item", "ic_sound_off", "Off");
        sound = soundTile.Add(new Toggle(on, off)
        {
            Changed = OnClickSound,
        });
        Tile("btnTerms", "ic_doc", "Terms", 435, OnClickGDPR);
        restartButton = body.Button("btnRestart", "RESTART", 146, 533, 348, 84, 32, Tone.Azure, _ => Answer(Restart), "ic_replay").Owner;
        playButton = body.MainButton("btnPlay", "KEEP PLAYING", 628, _ => Answer(KeepPlaying), height: 114).Owner;
    }

    /// <summary>Whether the menu can open: not once the level is won or lost.</summary>
    public static bool CanOpen => !GameManager.Instance.IsDecided;

    public static Task<string?> Open() => Open<PlaySettingPopup>();

    public override bool KeepsView => true;

    void Tile(string name, string glyph, string text, float x, Action tapped)
    {
        var tile = body.Put(new(name), x, 416, 94, 98);
        Face(tile, "btn_item", glyph, text);
        tile.Add(new Button(_ =>
        {
            if (CanPress) tapped();
        }));
    }

    static SceneObject Face(SceneObject tile, string sprite, string glyph, string text)
    {
        var face = tile.Panel(sprite, 0, 0, 94, 98);
        face.Picture(glyph, 23, 12, 48, 48);
        face.Panel("ui_pill", 7, 68, 80, 30).Text(text, 4, 0, 72, 29, 17, Tone.Ink);
        return face;
    }

    /// <summary>
    /// Without a restart button, everything below moves up by 95: the card shrinks from 455 to 360,
    /// and the play button goes from 628 to 533, where the restart button was.
    /// </summary>
    protected override void Fill(object? param)
    {
        sound.SetQuietly(KzSoundHelper.IsOn);
        bool canRestart = GameMode.Current is not ExtremeMode;
        float missing = canRestart ? 0 : WithoutRestart;
        restartButton.Active = canRestart;
        body.ResizeCard(CardTop, CardHeight - missing, CardWidth);
        body.Put(playButton, 146, 628 - missing, 348, 114);
    }

    /// <summary>
    /// Stores the setting before playing the click, so Play already runs under the new value.
    /// </summary>
    void OnClickSound(bool isOn)
    {
        KzSoundHelper.IsOn = isOn;
        KzSoundHelper.Play(ButtonSound);
    }

    void OnClickGDPR()
    {
        KzSoundHelper.Play(ButtonSound);
        TextLinker.Open("TOS");
    }
}
