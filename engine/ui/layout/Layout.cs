namespace Zephra.Engine;

/// <summary>
/// Keeps the box of its object and the places of the children in order: once a frame, before drawing, and only where something changed.
/// </summary>
public abstract class Layout : Component
{
    static readonly List<Layout> changed = [];
    bool isChanged, isArranging;

    /// <summary>The last first: an outer layout has entered itself after those inside it, and takes care of them.</summary>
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
    /// For code that needs the new places and sizes before the frame's own turn. Works on objects that aren't in the world, too.
    /// </summary>
    public void ArrangeNow()
    {
        isChanged = true;
        ArrangeChanged();
    }

    /// <summary>Arranges the children's own layouts, then gives this object its size and the children their places.</summary>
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
        Guard.Try(this, static layout => layout.Place());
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
