namespace Zephra;

/// <summary>Lets the player choose the name that the team sees, and shows during typing whether it's valid. Returns the name.</summary>
public sealed class InputNamePopup : QarthPlatform.Trovan.Kit.BasePopupHandler<string>
{
    public enum ValidateResult { OK, BadWord, Occupied, TooShort }

    const float CardTop = 249;

    readonly NameField inputField;
    readonly NameError errorMessage;
    readonly ContinueButton okButton;
    readonly SceneObject quitButton;

    /// <summary>Whether the player has to choose a name.</summary>
    bool isForce;

    public InputNamePopup()
    {
        var body = Look.Popup(this);
        body.Card(CardTop, 640, "YOUR NAME");
        quitButton = body.CloseButton(CardTop, OnClickClose).Owner;
        body.Picture("img_name", 120, 318, 400, 230);
        body.Text("What should others call you?", 96, 555, 448, 36, 25);
        inputField = new(body, 599) { Changed = OnInputFieldChanged, Submitted = () => OnClickOK().Forget() };
        errorMessage = new(body, 684);
        okButton = new(body, () => OnClickOK().Forget());
    }

    public static Task<string?> Open(bool isForce) => Open<InputNamePopup>(isForce);

    /// <summary>Opens the popup with this name in its field.</summary>
    public static Task<string?> Open(string name) => Open<InputNamePopup>(name);

    protected override void Fill(object? param)
    {
        isForce = param is true;
        quitButton.Active = !isForce;
        inputField.Begin(param as string ?? "");
        OnInputFieldChanged();
    }

    public static ValidateResult ValidateName(string value) =>
        BadWordFilter.IsContainBadWord(value) ? ValidateResult.BadWord
        : !UserNickNameManager.IsValidNameLength(value) ? ValidateResult.TooShort
        : ValidateResult.OK;

    void OnInputFieldChanged()
    {
        var result = ValidateName(inputField.Value);
        errorMessage.Say(inputField.HasRefused ? UserNickNameManager.LettersErrorMessage : result switch
        {
            ValidateResult.OK => "",
            ValidateResult.TooShort => UserNickNameManager.LengthErrorMessage,
            _ => "Invalid name. Please type another one.",
        });
        inputField.Show(result == ValidateResult.OK);
        okButton.Allow(result == ValidateResult.OK);
    }

    /// <summary>Stores the name and closes the popup. If the name can't be stored, the popup stays open and says so.</summary>
    async Task OnClickOK()
    {
        if (!CanPress || ValidateName(inputField.Value) != ValidateResult.OK) return;
        KzSoundHelper.Play(ButtonSound);
        string name = inputField.Value;
        if (!await UserNickNameManager.SetNameAsync(name)) errorMessage.Say(UserNickNameManager.NotStoredMessage);
        else if (!Leaving.IsCancellationRequested) ClosePopup(name);
    }

    public override void OnEscape()
    {
        if (!isForce) base.OnEscape();
    }
}
