namespace Zephra.Engine;

/// Lets only one of the toggles below its object be on.
public sealed class ToggleGroup : Component
{
    /// The one that is on can be tapped off.
    public bool MayBeEmpty { get; set; }

    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Owner.All<Toggle>(withInactive: true))
            if (toggle != chosen && toggle.Group == this) toggle.Value = false;
    }
}
