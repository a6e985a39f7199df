namespace Zephra.Engine;

/// <summary>
/// Arranges the children of its object, and may resize the object. Runs before a frame is drawn if something has changed.
/// </summary>
public abstract class Layout : Component
{
    static readonly List<Layout> changed = [];
    bool isChanged, isArranging;

    /// <summary>
    /// Arranges all changed layouts, beginning with the one that was marked last. This is usually an outer layout, which also arranges
    /// those inside it.
    /// </summary>
    internal static void Arrange()
    {
        while (changed.Count > 0)
        {
            var next = changed[^1];
            changed.RemoveAt(changed.Count - 1);
            next.ArrangeChanged();
        }
    }

    /// <summary>
    /// Arranges the children at once, for code that needs their new positions and sizes. Also works for objects that aren't in the world.
    /// </summary>
    public void ArrangeNow()
    {
        isChanged = true;
        ArrangeChanged();
    }

    /// <summary>Arranges the layouts of the children, then sets this object's size and its children's positions.</summary>
    private protected abstract void Place();

    internal void Change()
    {
        if (isChanged || isArranging || !IsOn) return;
        isChanged = true;
        changed.Add(this);
        Owner.Parent?.Layout?.Change();
    }

    void ArrangeChanged()
    {
        if (!isChanged) return;
        isArranging = true;
        Guard.Try(this, layout => layout.Place());
        isArranging = isChanged = false;
    }

    private protected static void ArrangeInside(SceneObject child)
    {
        if (child.Layout is { } layout) layout.ArrangeChanged();
        else if (!child.IsLive) child.Get<Layout>()?.ArrangeNow();
    }

    protected internal override void OnEnabled()
    {
        Owner.Layout = this;
        Change();
    }

    protected internal override void OnDisabled()
    {
        Owner.Layout = null;
        isChanged = false;
    }
}
