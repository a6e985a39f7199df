namespace Zephra.Engine;

/// <summary>A switch or a tick box, which shows one of two faces.</summary>
public sealed class Toggle(SceneObject? onFace = null, SceneObject? offFace = null) : ValueControl<bool>(false)
{
    /// <summary>Called when the toggle is tapped while it's on and has to stay on.</summary>
    public Action? TappedAgain { get; set; }

    /// <summary>If an ancestor has a <see cref="ToggleGroup"/>, only one of the toggles below it can be on.</summary>
    internal ToggleGroup? Group => Owner.GetUpwards<ToggleGroup>();

    private protected override void Use()
    {
        if (!Value || Group == null) Value = !Value;
        else TappedAgain.Call();
    }

    private protected override void ShowValue()
    {
        onFace?.Active = Value;
        offFace?.Active = !Value;
        if (Value) Group?.SwitchOffOthers(this);
    }
}
