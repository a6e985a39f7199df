namespace Zephra;

/// <summary>
/// Lets a view disable a control on the cheat pad. If the component has a key, Save stores the control's value, and the next run restores
/// it.
/// </summary>
public sealed class CheatPadElement(Control control, string key) : Component
{
    const float OffAlpha = 0.45f;

    readonly Kept<bool?> isOn = new(key) { StaysHere = true };
    readonly Kept<string?> text = new(key) { StaysHere = true };
    readonly Kept<float?> number = new(key) { StaysHere = true };
    readonly Fade fade = new();

    public bool Interactable
    {
        get => control.Interactable;
        set
        {
            control.Interactable = value;
            fade.Alpha = value ? 1 : OffAlpha;
        }
    }

    protected override void OnCreated()
    {
        control.GreysOut = false;
        Owner.Add(fade);
        if (key == "") return;
        switch (control)
        {
            case Toggle toggle: toggle.Value = isOn.Value ?? toggle.Value; break;
            case InputField field: field.Value = text.Value ?? field.Value; break;
            case Slider slider: slider.Value = number.Value ?? slider.Value; break;
        }
    }

    public void Save()
    {
        if (key == "") return;
        switch (control)
        {
            case Toggle toggle: isOn.Value = toggle.Value; break;
            case InputField field: text.Value = field.Value; break;
            case Slider slider: number.Value = slider.Value; break;
        }
    }
}
