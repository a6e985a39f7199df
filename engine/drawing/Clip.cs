namespace Zephra.Engine;

/// <summary>Hides the parts of an object and its descendants that are outside of its box. Hidden parts can't be pressed.</summary>
public sealed class Clip(float radius = 0) : Component
{
    /// <summary>The radius of the corners.</summary>
    public float Radius { get; set; } = radius;

    protected internal override void OnEnabled() => Owner.Clip = this;
    protected internal override void OnDisabled() => Owner.Clip = null;
}
