namespace Zephra;

/// <summary>Shows another object only while its toggle is on.</summary>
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
