namespace QarthModule.Lumio;

/// <summary>
/// Finds all screens among the children of its object and their children, hides them, and registers them with their manager. Removes them
/// from the manager when this component is destroyed.
/// </summary>
public abstract class ScreenParent<T>(Func<string, T, bool> add, Action<string> remove) : Component where T : Component
{
    readonly List<T> screens = [];

    protected override void OnCreated()
    {
        foreach (var screen in Owner.All<T>(withInactive: true))
        {
            Hide(screen);
            if (add(screen.Owner.Name, screen)) screens.Add(screen);
        }
    }

    protected virtual void Hide(T screen) => screen.Owner.Active = false;

    protected override void OnDestroyed()
    {
        foreach (var screen in screens) remove(screen.Owner.Name);
    }
}
