namespace Zephra;

/// <summary>The button below a name field. It's grey while it can't be pressed.</summary>
sealed class ContinueButton
{
    readonly Button button;
    readonly SceneObject inactive;

    public ContinueButton(SceneObject on, Action tapped)
    {
        inactive = on.Panel("btn_mute_long", 146, 733, 348, 116);
        inactive.Text("CONTINUE", 28, 10, 292, 84, 45, Tone.Mute);
        button = on.MainButton("btnContinue", "CONTINUE", 733, _ => tapped(), height: 116);
    }

    public bool CostsSomething { set => button.CostsSomething = value; }

    /// <summary>Lets Enter press the button.</summary>
    public void TakeFocus() => Focus.Current = button;

    public void Allow(bool isAllowed) => (button.Owner.Active, inactive.Active) = (isAllowed, !isAllowed);
}
