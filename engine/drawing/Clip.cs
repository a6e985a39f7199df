namespace Zephra.Engine;

/// <summary>
/// Shows only those parts of its object and of the object's descendants that are inside the object's box. Parts outside of the box can't be
/// pressed.
/// </summary>
public sealed class Clip(float radius = 0) : Component
{
    /// <summary>The radius of the box's corners.</summary>
    public float Radius { get; set; } = radius;

    protected internal override void OnEnabled() => Owner.Clip = this;
    protected internal override void OnDisabled() => Owner.Clip = null;
}
