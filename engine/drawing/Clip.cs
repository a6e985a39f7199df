namespace Zephra.Engine;

/// Shows an object and all below it only inside its box. What is cut off can't be touched either.
public sealed class Clip(float radius = 0) : Component
{
    /// Of the corners.
    public float Radius { get; set; } = radius;

    protected internal override void OnEnabled() => Owner.Clip = this;
    protected internal override void OnDisabled() => Owner.Clip = null;
}
