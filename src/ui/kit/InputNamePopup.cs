/*
 * Lets the player type a name, judges it at each change, and closes with it once it has been
 * stored. Open leads to Ask, which sets up the popup for this showing. After that, edits run
 * through OnInputFieldChanged, where the result of ValidateName switches the OK button and the
 * error line. The button and the field's submit both end in OnClickOK, which checks again and
 * awaits ChangeNameAsync.
 */
using System.Globalization;
using System.Text;
using Kit = QarthPlatform.Trovan.Kit;

namespace Zephra;

/// Asks for the name that other players see, and answers with it.
public sealed class InputNamePopup : Kit.BasePopupHandler<string>
{
    public enum ValidateResult { OK, BadWord, Occupied, TooShort }

    const int MinLength = 3, MaxLength = 15;
    const float ErrorWidth = 420;

    /// Letters, signs and marks that nobody sees, though their kinds can be seen.
    const string Blanks = "\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFFA0";

    readonly InputField inputField;
    readonly SceneObject error;
    readonly Label errorMessage;
    readonly Button okButton, quitButton;
    bool isForce;

    public InputNamePopup()
    {
        var body = Look.Popup(this, OnClickOutside);
        body.Card(372, 372, "WELCOME!");
        quitButton = body.CloseButton(372, OnClickClose);
        var field = body.Panel("ui_field", 96, 466, 448, 68);
        inputField = field.Add(new InputField(Tone.Paper.Letters(27)) { Limit = MaxLength, Padding = new(20, 0) });
        error = body.Put(new("error"), 96, 542, 448, 30);
        error.Add(new Row(6));
        error.Picture("icon_warning", 0, 0, 22, 22);
        errorMessage = error.Text("", 0, 0, 0, 30, 18);
        errorMessage.Owner.Add(new FitText(ErrorWidth) { FitHeight = false });
        errorMessage.Color = Tone.Vermilion.Shade;
        okButton = body.MainButton("okButton", "OK", 594, _ => OnClickOK().Forget(), height: 108);
        inputField.Changed = _ => OnInputFieldChanged();
        inputField.Submitted = _ => OnClickOK().Forget();
    }

    /// Stores a name where others see it; false where that fails.
    public static Func<string, Task<bool>> ChangeNameAsync { get; set; } = UserNickNameManager.SetNameAsync;

    /// By what others will see of it.
    public static ValidateResult ValidateName(string value)
    {
        // Unseen characters are dropped before both checks, so they can't split a bad word or pad
        // a short name: "a", U+2800, "b" is seen as "ab", length 2, and is TooShort. Length counts
        // UTF-16 units, so a character beyond the BMP counts as two.
        string seen = string.Concat(value.EnumerateRunes().Where(IsSeen));
        return BadWordFilter.IsContainBadWord(seen) ? ValidateResult.BadWord
            : seen.Trim().Length < MinLength ? ValidateResult.TooShort
            : ValidateResult.OK;
    }

    /// <summary>
    /// The cast to char only holds within the BMP, hence the IsBmp test first; other runes are
    /// judged by category alone.
    /// </summary>
    static bool IsSeen(Rune sign) => Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned) && !(sign.IsBmp && Blanks.Contains((char)sign.Value));

    /// Who is forced can't go on without a name.
    public static Task<string?> Open(string name = "", bool isForce = false) => Open<InputNamePopup>(popup => popup.Ask(name, isForce));

    public override void OnEscape()
    {
        if (!isForce) base.OnEscape();
    }

    void Ask(string name, bool isForce)
    {
        this.isForce = isForce;
        quitButton.Owner.Active = !isForce;
        inputField.SetQuietly(name);
        // Brings the button and error line in step with the preset name: an empty one starts with
        // OK disabled and the length message showing.
        OnInputFieldChanged();
        Focus.Current = inputField;
    }

    void OnInputFieldChanged()
    {
        var result = ValidateName(inputField.Value);
        okButton.Interactable = result == ValidateResult.OK;
        ShowError(result switch
        {
            ValidateResult.OK => "",
            ValidateResult.TooShort => "At least three characters needed!",
            _ => "Invalid name. Please type another one.",
        });
    }

    void ShowError(string text)
    {
        error.Active = text != "";
        errorMessage.Say(text);
    }

    /// Stays open where the name can't be stored.
    async Task OnClickOK()
    {
        string name = inputField.Value.Trim();
        // Submitting from the field doesn't pass through the button, so its disabled state can't
        // be relied on here.
        if (ValidateName(name) != ValidateResult.OK) return;
        KzSoundHelper.Play(ButtonSound);
        bool isStored;
        // The lock spans just the storing and is released even if that throws.
        using (ScreenMultiLock.Lock(true)) isStored = await ChangeNameAsync(name);
        // The popup may have begun to leave during the await; then it must neither answer nor show
        // an error.
        if (Leaving.IsCancellationRequested) return;
        if (isStored) ClosePopup(name);
        else ShowError("Please check your internet connection");
    }
}
