namespace Zephra;

/// <summary>
/// Beside each of the pad's controls: switches it off, and keeps its value from run to run where it has a key. A view saves its elements
/// when it uses their values.
/// </summary>
public sealed class CheatPadElement(Control control, string key) : Component
{
    const float OffAlpha = 0.45f;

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
        if (key == "" || !Preferences.Has(key)) return;
        switch (control)
        {
            case Toggle toggle: toggle.Value = Preferences.GetInt(key) != 0; break;
            case InputField field: field.Value = Preferences.GetText(key); break;
            case Slider slider: slider.Value = Preferences.GetFloat(key); break;
        }
    }

    public void Save()
    {
        if (key == "") return;
        switch (control)
        {
            case Toggle toggle: Preferences.SetInt(key, toggle.Value ? 1 : 0); break;
            case InputField field: Preferences.SetText(key, field.Value); break;
            case Slider slider: Preferences.SetFloat(key, slider.Value); break;
        }
    }
}
