namespace Zephra.Engine;

/// <summary>A switch or a tick box, which shows one of two faces.</summary>
public sealed class Toggle(SceneObject? onFace = null, SceneObject? offFace = null) : ValueControl<bool>(false)
{
    /// <summary>Called when a toggle of a group is tapped while it's on. It stays on.</summary>
    public Action? TappedAgain { get; set; }

    /// <summary>
    /// The group of the toggle: only one toggle of a group can be on. Null if there's no <see cref="ToggleGroup"/> on an ancestor.
    /// </summary>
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
