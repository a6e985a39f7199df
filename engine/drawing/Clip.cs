namespace Zephra.Engine;

/// <summary>
/// Hides all parts of its object and of the object's descendants that are outside of its box. Hidden parts can't be pressed.
/// </summary>
public sealed class Clip(float radius = 0) : Component
{
    /// <summary>The radius of the box's corners.</summary>
    public float Radius { get; set; } = radius;

    protected internal override void OnEnabled() => Owner.Clip = this;
    protected internal override void OnDisabled() => Owner.Clip = null;
}
