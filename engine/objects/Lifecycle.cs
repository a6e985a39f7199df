namespace Zephra.Engine;

/// <summary>
/// Creates, enables, disables and destroys components as their objects change, and calls the hook for each of these changes. Hooks may
/// change the tree themselves, so the component's state is checked again before each call.
/// </summary>
static class Lifecycle
{
    static readonly Stack<List<Component>> lists = new();
    static readonly List<SceneObject> dyingObjects = [];
    static readonly List<Component> dyingComponents = [];

    /// <summary>Whether objects are being destroyed right now.</summary>
    internal static bool IsEnding { get; private set; }

    /// <summary>Updates an object and its descendants after the object was switched on or off, or got another parent.</summary>
    internal static void Refresh(SceneObject o)
    {
        bool live = o.Active && (o.IsRoot || o.ParentIsLive);
        if (live == o.IsLive) return;
        var list = lists.Count > 0 ? lists.Pop() : [];
        Mark(o, live, list);
        foreach (var c in list)
            if (!c.IsCreated && c.Owner.IsLive && !c.IsDestroyed) Create(c);
        foreach (var c in list) Refresh(c);
        list.Clear();
        lists.Push(list);
    }

    static void Mark(SceneObject o, bool live, List<Component> found)
    {
        o.IsLive = live;
        foreach (var c in o.Components) found.Add(c);
        foreach (var child in o.Children)
            if (child.Active && child.IsLive != live) Mark(child, live, found);
    }

    internal static void Begin(Component c)
    {
        Create(c);
        Refresh(c);
    }

    static void Create(Component c)
    {
        c.IsCreated = true;
        Guard.Try(c, c => c.OnCreated());
    }

    /// <summary>Tells the component if it has been switched on or off, by itself or with its object.</summary>
    internal static void Refresh(Component c)
    {
        bool on = c.Enabled && c.Owner.IsLive && c.IsCreated && !c.IsDestroyed;
        if (on == c.IsOn) return;
        c.IsOn = on;
        if (on)
        {
            Loop.Join(c);
            Guard.Try(c, c => c.OnEnabled());
        }
        else
        {
            Loop.Leave(c);
            Routine.StopAll(c);
            Guard.Try(c, c => c.OnDisabled());
        }
    }

    internal static void Destroy(SceneObject o)
    {
        if (o.IsDestroyed) return;
        o.IsDestroyed = true;
        dyingObjects.Add(o);
    }

    internal static void DestroyNow(SceneObject o)
    {
        bool isOutermost = !IsEnding;
        IsEnding = true;
        o.IsDestroyed = true;
        o.Active = false;
        EndComponents(o);
        o.Detach();
        Refresh(o); // a hook may have switched the object on again
        if (isOutermost) IsEnding = false;
    }

    static void EndComponents(SceneObject o)
    {
        foreach (var c in o.Components.ToArray()) End(c);
        foreach (var child in o.Children.ToArray()) EndComponents(child);
    }

    static void End(Component c)
    {
        c.IsEnding = true;
        Refresh(c);
        if (!c.IsCreated) return;
        c.IsCreated = false;
        Guard.Try(c, c => c.OnDestroyed());
    }

    internal static void Destroy(Component c)
    {
        if (c.IsEnding) return;
        c.IsEnding = true;
        dyingComponents.Add(c);
    }

    /// <summary>Removes the objects and components that were destroyed in this frame. Called at the end of the frame.</summary>
    internal static void RemoveDestroyed()
    {
        for (int i = 0; i < dyingComponents.Count; i++)
        {
            End(dyingComponents[i]);
            dyingComponents[i].Owner.Remove(dyingComponents[i]);
        }
        dyingComponents.Clear();
        for (int i = 0; i < dyingObjects.Count; i++) DestroyNow(dyingObjects[i]);
        dyingObjects.Clear();
    }
}
