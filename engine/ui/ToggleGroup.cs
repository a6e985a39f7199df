namespace Zephra.Engine;

/// <summary>Lets only one of the toggles below its object be on.</summary>
public sealed class ToggleGroup : Component
{
    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Owner.All<Toggle>(withInactive: true))
            if (toggle != chosen && toggle.Group == this) toggle.Value = false;
    }
}
