namespace QarthModule.Lumio;

/// <summary>Registers the screens below its object with their manager until it's destroyed, and hides them at first.</summary>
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
