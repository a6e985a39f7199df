namespace Zephra;

/// <summary>Asks the player for the name that others see. Returns the stored name, or null if the player has closed the popup.</summary>
public sealed class NameInputPopup : BasePopupHandler<string>
{
    const float CardTop = 249;

    /// <summary>The time for which the message about a refused name is shown.</summary>
    const double ErrorSeconds = 4;

    readonly NameField inputField;
    readonly NameError errorMessage;
    readonly ContinueButton btnContinue;

    public NameInputPopup()
    {
        var body = Look.Popup(this);
        body.Card(CardTop, 640, "YOUR NAME");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_name", 120, 318, 400, 230);
        body.Text("What should others call you?", 96, 555, 448, 36, 25);
        inputField = new(body, 599) { Changed = () => Check(), Submitted = () => Continue().Forget() };
        errorMessage = new(body, 684);
        btnContinue = new(body, () => Continue().Forget());
    }

    /// <summary>Opens the popup with this name in its field.</summary>
    public static Task<string?> Open(string name = "") => Open<NameInputPopup>(name);

    protected override void Fill(object? param)
    {
        inputField.Begin(param as string ?? "");
        Check();
    }

    bool IsRightLength => UserNickNameManager.IsValidNameLength(inputField.Value);

    /// <summary>Returns an error message, or an empty text.</summary>
    string FindTrouble()
    {
        if (inputField.HasRefused) return UserNickNameManager.LettersErrorMessage;
        return IsRightLength ? "" : UserNickNameManager.LengthErrorMessage;
    }

    void Check(string? trouble = null)
    {
        trouble ??= FindTrouble();
        errorMessage.Say(trouble);
        inputField.Show(isGood: trouble == "");
        btnContinue.Allow(IsRightLength);
    }

    /// <summary>Stores the name and closes the popup. If the name can't be stored, the popup stays open and says so.</summary>
    async Task Continue()
    {
        if (!CanPress || !IsRightLength) return;
        KzSoundHelper.Play(ButtonSound);
        string name = inputField.Value;
        if (BadWordFilter.IsContainBadWord(name))
        {
            Check(UserNickNameManager.InvalidErrorMessage);
            await After.Seconds(ErrorSeconds, Leaving);
            Check();
        }
        else if (!await UserNickNameManager.SetNameAsync(name)) Check(UserNickNameManager.NotStoredMessage);
        else if (!Leaving.IsCancellationRequested)
        {
            MessageBoxAnim.Show("Name changed successful!", 2000);
            ClosePopup(name);
        }
    }
}
