namespace QarthModule.Lumio;

/// <summary>The base of overlays, which lie above the pages and can be opened and closed by name at any time.</summary>
public abstract class OverlayHandler : Component, IHandler
{
    public virtual void OnWillEnter(object? param) { }
    public virtual void OnDidEnter(object? param) { }
    public virtual void OnWillLeave() { }
    public virtual void OnDidLeave() { }
}
