namespace Zephra.Engine;

/// <summary>Lets only one of the toggles below its object be on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>The one that is on can be tapped off.</summary>
    public bool MayBeEmpty { get; set; }

    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Owner.All<Toggle>(withInactive: true))
            if (toggle != chosen && toggle.Group == this) toggle.Value = false;
    }
}
