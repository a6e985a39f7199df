namespace QarthModule.Lumio;

/// <summary>The base of what lies over the pages and is switched on and off by name, at any time.</summary>
public abstract class OverlayHandler : Component, IHandler
{
    public virtual void OnWillEnter(object? param) { }
    public virtual void OnDidEnter(object? param) { }
    public virtual void OnWillLeave() { }
    public virtual void OnDidLeave() { }
}
