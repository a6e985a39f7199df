/*
 * Builds both questions once in the constructor, as two layers of one popup, and Show makes just
 * one of them visible. Fill resets the ticks and starts at the first question. Changes of the
 * ticks lead to CheckToggleStatus, changes of the typed word to OnInputValueChanged, and both use
 * Allow to swap a red button with its grey panel. Only the red button of the second question
 * answers true.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Asks the player twice before the account is deleted: they're told what they lose, and have to type a word. Returns whether they confirm
/// the deletion.
/// </summary>
public sealed class AccountDeletionPopup : BasePopupHandler<bool>
{
    /// <summary>
    /// The cards differ in height but share a centre: 265 + 608 / 2 and 245 + 648 / 2 are both 569.
    /// </summary>
    const float ConsentTop = 265, ConfirmTop = 245;

    /// <summary>The word that the player has to type. It's the same in all languages: everybody can type Latin letters.</summary>
    const string Word = "DELETE";

    static readonly SKColor wordColor = new(0xFFB60000);

    readonly SceneObject consent, confirm, tick, game;
    readonly Toggle dataNoticeToggle, subscribeNoticeToggle;
    readonly InputField inputField;
    readonly Label request;
    readonly (Button Red, SceneObject Grey) goOn, delete;

    public AccountDeletionPopup()
    {
        var body = Look.Popup(this);
        consent = body.Put(new("consent"), 0, 0, Canvas.Width, Canvas.Height);
        consent.Card(ConsentTop, 608, "DELETE ACCOUNT", 33);
        consent.Text("You would lose all this for good:", 96, 342, 448, 34, 23);
        game = consent.Panel("img_board_pink", 96, 385, 448, 84);
        dataNoticeToggle = Notice("dataNotice", "Delete all my data", "Levels, rubies, balls, team", 485);
        subscribeNoticeToggle = Notice("subscribeNotice", "I ended my subscriptions", "Deleting doesn't end them", 601);
        consent.Button("btnCancel", "CANCEL", 96, 737, 216, 96, 28, Tone.Leaf, _ => Answer());
        // The confirm layer is still null here. The lambda reads the field only when the button is
        // tapped, after the constructor has set it.
        goOn = RedButton(consent, "btnAgree", "CONTINUE", 737, 28, _ => Press(() => Show(confirm!)));

        confirm = body.Put(new("confirm"), 0, 0, Canvas.Width, Canvas.Height);
        confirm.Card(ConfirmTop, 648, "ARE YOU SURE?", 37);
        confirm.Picture("img_info_delete", 120, 314, 400, 230);
        request = confirm.Text("", 96, 550, 448, 34, 23);
        var word = confirm.Text("", 96, 584, 448, 50, 36);
        word.Text = Word;
        word.Color = wordColor;
        var field = confirm.Panel("ui_input_on", 96, 645, 448, 80);
        // The limit is 10 letters, four more than the word, so a slip doesn't block further typing
        // at once.
        inputField = field.Add(new InputField(Tone.Paper.Letters(31)) { Limit = Word.Length + 4, Padding = new(60, 0) });
        inputField.Changed = _ => OnInputValueChanged();
        tick = field.Picture("ui_ok", 391, 19, 41, 41).Owner;
        confirm.Button("btnBack", "CANCEL", 96, 757, 216, 96, 31, Tone.Leaf, _ => Press(() => Show(consent)));
        delete = RedButton(confirm, "btnDelete", "DELETE", 757, 31, _ => Answer(true));
        delete.Red.CostsSomething = true;
    }

    public static Task<bool> Open() => Open<AccountDeletionPopup>();

    protected override void Fill(object? param)
    {
        // Set quietly, as the toggles' handler would play the button sound. Show then brings the
        // red button in line with the cleared ticks.
        dataNoticeToggle.SetQuietly(false);
        subscribeNoticeToggle.SetQuietly(false);
        Show(consent);
        ThisGameRow.Show(game, 20);
    }

    /// <summary>Goes back from the second question to the first one. At the first one, closes the popup.</summary>
    public override void OnEscape()
    {
        if (!confirm.Active) base.OnEscape();
        else if (CanPress) Show(consent);
    }

    Toggle Notice(string name, string text, string more, float y)
    {
        var row = consent.Panel("ui_well", 96, y, 448, 104);
        row.Text(text, 98, 20, 336, 34, 22, align: 0);
        row.Text(more, 98, 54, 336, 30, 19, align: 0).Color = Tone.SecondText;
        return row.TickBox(name, _ =>
        {
            KzSoundHelper.Play(ButtonSound);
            CheckToggleStatus();
        });
    }

    /// <summary>Adds a red button, and a grey panel that takes its place while it can't be pressed.</summary>
    static (Button, SceneObject) RedButton(SceneObject on, string name, string text, float y, float size, Action<SceneObject> tapped)
    {
        // Has the same place and size as the red button below, so exactly one of the two may be
        // active.
        var grey = on.Panel("btn_mute_s", 328, y, 216, 96);
        grey.Text(text, 14, 4, 188, 80, size, Tone.Mute);
        return (on.Button(name, text, 328, y, 216, 96, size, Tone.Vermilion, tapped), grey);
    }

    static void Allow((Button Red, SceneObject Grey) button, bool isAllowed) =>
        (button.Red.Owner.Active, button.Grey.Active) = (isAllowed, !isAllowed);

    /// <summary>
    /// Empties the typed word at each change of step, so it has to be typed anew after going back.
    /// The ticks stay, as only Fill clears them. The input is cleared quietly, so its check is
    /// called by hand.
    /// </summary>
    void Show(SceneObject step)
    {
        (consent.Active, confirm.Active) = (step == consent, step == confirm);
        CheckToggleStatus();
        inputField.SetQuietly("");
        OnInputValueChanged();
        Focus.Current = step == confirm ? inputField : null;
    }

    void CheckToggleStatus() => Allow(goOn, dataNoticeToggle.Value && subscribeNoticeToggle.Value);

    void OnInputValueChanged()
    {
        string letters = string.Concat(inputField.Value.Where(char.IsAsciiLetter));
        // Written back only if something was filtered out, and quietly, so that this method isn't
        // started again by its own change.
        if (letters != inputField.Value) inputField.SetQuietly(letters);
        // True for a right beginning in the wrong case: "dele" asks for capitals, while "DELE",
        // "DELX" and an empty field get the usual request.
        bool isSmall = !Word.StartsWith(letters) && Word.StartsWith(letters, StringComparison.OrdinalIgnoreCase);
        request.Say(isSmall ? "In capital letters, please:" : "To go on, type this word:");
        tick.Active = letters == Word;
        Allow(delete, letters == Word);
    }
}
