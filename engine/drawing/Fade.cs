namespace Zephra.Engine;

/// <summary>One transparency for an object and all below it, and one switch for whether they can be touched.</summary>
public sealed class Fade(float alpha = 1) : Component
{
    public float Alpha { get; set; } = alpha;
    public bool TakesPointer { get; set; } = true;

    protected internal override void OnEnabled() => Owner.Fade = this;
    protected internal override void OnDisabled() => Owner.Fade = null;
}
