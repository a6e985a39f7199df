namespace Zephra.Engine;

/// <summary>A drawing over the whole window, such as a curtain.</summary>
public abstract class FullCover : Drawable
{
    protected internal abstract bool IsSeen { get; }

    /// <summary>Nothing that is drawn before it can be seen, so the canvases below its own aren't drawn at all.</summary>
    protected internal abstract bool HidesAll { get; }

    protected internal override void OnEnabled() => Renderer.Add(this);
    protected internal override void OnDisabled() => Renderer.Remove(this);
}
