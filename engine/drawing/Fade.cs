namespace Zephra.Engine;

/// <summary>Makes an object and all its descendants transparent, and can keep them from being pressed.</summary>
public sealed class Fade(float alpha = 1) : Component
{
    public float Alpha { get; set; } = alpha;
    public bool TakesPointer { get; set; } = true;

    protected internal override void OnEnabled() => Owner.Fade = this;
    protected internal override void OnDisabled() => Owner.Fade = null;
}
