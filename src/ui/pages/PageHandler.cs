/*
 * Supplies empty hooks for pages to override, and maps visibility and name to the owning object.
 */
namespace QarthModule.Lumio;

/// <summary>The base of all pages.</summary>
public abstract class PageHandler : Component, IPageHandler
{
    /// <summary>
    /// PageManager calls this after Show, so the object is already active.
    /// </summary>
    public virtual void OnWillEnter(object? param) { }
    public virtual void OnDidEnter(object? param) { }
    public virtual void OnWillLeave() { }
    public virtual void OnDidLeave() { }
    public virtual void OnEscape() { }

    public virtual Sky Sky => Sky.Map;

    public void Show() => Owner.Active = true;
    public void Hide() => Owner.Active = false;
    public string GetName() => Owner.Name;
}
