namespace Zephra;

/// <summary>Stands beside a toggle and shows something else as long as that is on.</summary>
public sealed class ToggleActivator(SceneObject? activationObject) : Component
{
    protected override void OnCreated()
    {
        var toggle = Owner.Get<Toggle>()!;
        toggle.Changed += OnValueChanged;
        OnValueChanged(toggle.Value);
    }

    public void OnValueChanged(bool changed) => activationObject?.Active = changed;
}
