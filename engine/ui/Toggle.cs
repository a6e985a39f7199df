namespace Zephra.Engine;

/// A switch or a tick box; one of its two faces is shown.
public sealed class Toggle(SceneObject? onFace = null, SceneObject? offFace = null) : ValueControl<bool>(false)
{
    /// Called when the toggle is tapped while it's on and has to stay on.
    public Action? TappedAgain { get; set; }

    /// Of the toggles below an object with a ToggleGroup only one is on.
    internal ToggleGroup? Group => Owner.GetUpwards<ToggleGroup>();

    private protected override void Use()
    {
        if (!Value || Group is not { MayBeEmpty: false }) Value = !Value;
        else TappedAgain.Call();
    }

    private protected override void ShowValue()
    {
        onFace?.Active = Value;
        offFace?.Active = !Value;
        if (Value) Group?.SwitchOffOthers(this);
    }
}
