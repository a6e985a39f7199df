namespace Zephra.Engine;

/// <summary>A drawing over the whole window, such as a curtain.</summary>
public abstract class FullCover : Drawable
{
    protected internal abstract bool IsSeen { get; }

    /// <summary>
    /// Whether the cover hides everything that is drawn before it. If so, the canvases below its own canvas aren't drawn.
    /// </summary>
    protected internal abstract bool HidesAll { get; }

    protected internal override void OnEnabled() => Renderer.Add(this);
    protected internal override void OnDisabled() => Renderer.Remove(this);
}
