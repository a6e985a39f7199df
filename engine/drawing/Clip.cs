namespace Zephra.Engine;

/// <summary>Shows an object and all below it only inside its box. What is cut off can't be touched either.</summary>
public sealed class Clip(float radius = 0) : Component
{
    /// <summary>Of the corners.</summary>
    public float Radius { get; set; } = radius;

    protected internal override void OnEnabled() => Owner.Clip = this;
    protected internal override void OnDisabled() => Owner.Clip = null;
}
