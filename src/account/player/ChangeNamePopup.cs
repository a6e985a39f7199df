/*
 * Leads the player through three steps in one popup. Continue checks the typed name, keeps it in
 * cachedName and calls Begin, which switches the controls to the next step. Check redraws the
 * message, icon and button after each change of the field and each failed attempt. The name is
 * stored only in the last step.
 */
namespace Zephra;

/// <summary>
/// Lets the player change their name once: they type the new name twice, and confirm it. Returns whether they have a new name.
/// </summary>
public sealed class ChangeNamePopup : BasePopupHandler<bool>
{
    /// <summary>
    /// Continue moves on with step + 1, so the order of these members is the order of the steps.
    /// </summary>
    enum Step { First, Again, Sure }

    const float CardTop = 249;

    readonly Label title, description, chosenName;
    readonly SceneObject warning;
    readonly NameField inputField;
    readonly ContinueButton btnContinue;
    Step step;
    string cachedName = "";

    public ChangeNamePopup()
    {
        var body = Look.Popup(this, _ => Answer());
        title = body.Card(CardTop, 640, "");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_name", 120, 318, 400, 230);
        warning = body.Picture("icon_warning", 114, 561, 54, 47).Owner;
        description = body.Text("", 96, 550, 448, 76, 25);
        inputField = new(body, 635) { Changed = () => Check(), Submitted = () => Continue().Forget() };
        var plate = body.Panel("ui_input", 96, 635, 448, 80);
        chosenName = plate.Text("", 20, 8, 408, 60, 36);
        chosenName.Style = chosenName.Style with { Literal = true };
        chosenName.Color = new(0xFFB60000);
        btnContinue = new(body, () => Continue().Forget());
    }

    public static Task<bool> Open() => Open<ChangeNamePopup>();

    protected override void Fill(object? param) => Begin(Step.First);

    void Begin(Step next)
    {
        step = next;
        title.Say(step == Step.Sure ? "ARE YOU SURE?" : "CHANGE NAME");
        chosenName.Text = cachedName;
        // The field and the plate with the chosen name lie in the same place, so just one of them
        // is active.
        inputField.Owner.Active = step != Step.Sure;
        chosenName.Owner.Parent!.Active = step == Step.Sure;
        btnContinue.CostsSomething = step == Step.Sure; // the name can't be changed again
        if (step == Step.Sure) btnContinue.TakeFocus();
        else inputField.Begin(step == Step.First ? UserNickNameManager.GetExistingName() : "");
        // The empty text bypasses FindTrouble. At Sure the hidden field may still have HasRefused
        // set from the step before, and an error would replace the question.
        Check("");
    }

    bool IsRightLength => step == Step.Sure || UserNickNameManager.IsValidNameLength(inputField.Value);

    /// <summary>Returns an error message, or an empty text. An empty field isn't an error yet.</summary>
    string FindTrouble()
    {
        // Refused characters come before the length: typing "a!" leaves "a", which gets the
        // message about letters although it's also too short.
        if (inputField.HasRefused) return UserNickNameManager.LettersErrorMessage;
        return IsRightLength || inputField.Value == "" ? "" : UserNickNameManager.LengthErrorMessage;
    }

    /// <summary>Shows what is wrong with the name, if anything.</summary>
    void Check(string? trouble = null)
    {
        trouble ??= FindTrouble();
        bool isGood = trouble == "";
        warning.Active = !isGood;
        // The right edge stays at 544 (96 + 448 or 160 + 384), and an error gives up 64 on the
        // left for the icon.
        description.Owner.Parent!.Put(description.Owner, isGood ? 96 : 160, 550, isGood ? 448 : 384, 76);
        description.Color = isGood ? Tone.Text : Tone.Vermilion.Shade;
        description.Say(!isGood ? trouble : step switch
        {
            Step.First => "You have <color=#0619c9>one chance</color> to\nchange your name!",
            Step.Again => "Type your new name again!",
            _ => "Your name will be :",
        });
        if (!isGood)
        {
            // The text's middle is at 352, so a message 200 wide starts at 252, and the icon takes
            // 188 to 242.
            float width = new Paragraph(description.Text, description.Style, 384, 76).Size.X;
            warning.Parent!.Put(warning, 288 - width / 2, 561, 54, 47);
        }
        inputField.Show(isGood);
        btnContinue.Allow(IsRightLength);
    }

    async Task Continue()
    {
        // Enter in the field leads here even while the button is grey, so the length is tested
        // again.
        if (!CanPress || !IsRightLength) return;
        KzSoundHelper.Play(ButtonSound);
        if (step == Step.Sure)
        {
            // A failure leaves the popup at Sure, where the player can try again. After the wait
            // the popup may already be leaving, hence the check before closing.
            if (!await UserNickNameManager.ChangeNameAsync(cachedName)) Check(UserNickNameManager.NotStoredMessage);
            else if (!Leaving.IsCancellationRequested) ClosePopup(true);
        }
        else if (BadWordFilter.IsContainBadWord(inputField.Value)) Check(UserNickNameManager.InvalidErrorMessage);
        else
        {
            cachedName = inputField.Value;
            Begin(step + 1);
        }
    }
}
