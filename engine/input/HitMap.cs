using System.Numerics;

namespace Zephra.Engine;

/// <summary>All that stops the pointer at one moment, the topmost first, with its places.</summary>
sealed class HitMap
{
    readonly List<Part> parts = [];
    readonly List<(SceneObject Window, Matrix3x2 ToWorld, int Outer)> clips = [];

    /// <summary>A control or a drawing that stops the pointer, and what a tap on it is for.</summary>
    internal readonly record struct Part(Component Stop, Target Target, Matrix3x2 ToWorld, int Clip, bool IsSeenThrough);

    /// <summary>
    /// The object that takes the tap; where none does, the one that was hit. Another showing of it may mean something else to the player.
    /// The list is the one that it's scrolled with.
    /// </summary>
    internal readonly record struct Target(SceneObject Owner, bool TakesTaps, int Showing, ScrollView? List);

    /// <summary>When it was taken, in the time of <see cref="Sight"/>; null before.</summary>
    public double? Time { get; private set; }

    public void Clear()
    {
        Time = null;
        parts.Clear();
        clips.Clear();
    }

    /// <summary>Notes the world as it is now.</summary>
    public void Take()
    {
        Clear();
        Time = Sight.Time;
        var layers = Renderer.Canvases;
        int next = layers.Count - 1;
        for (; next >= 0 && layers[next].Order >= 0; next--) Add(layers[next]);
        for (int i = World.Roots.Length - 1; i >= 0; i--) Add(World.Roots[i], World.Roots[i].ToParent, -1, null, null);
        for (; next >= 0; next--) Add(layers[next]);
    }

    void Add(Canvas layer)
    {
        var parent = layer.Owner.Parent;
        for (var above = parent; above != null; above = above.Parent)
            if (above.Fade is { TakesPointer: false }) return;
        var taker = Pointer.Listener<ITappable>(parent) as Component;
        Add(layer.Owner, layer.Owner.ToWorld, -1, taker?.Owner, parent?.GetUpwards<ScrollView>());
    }

    void Add(SceneObject o, in Matrix3x2 toWorld, int clip, SceneObject? taker, ScrollView? list)
    {
        if (o.Fade is { TakesPointer: false }) return;
        if (o.Clip != null)
        {
            clips.Add((o, toWorld, clip));
            clip = clips.Count - 1;
        }
        var components = o.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is ITappable && Pointer.Listens(components[i])) taker = o;
            if (components[i] is ScrollView view) list = view;
        }
        var children = o.ChildrenByOrder;
        for (int i = children.Count - 1; i >= 0; i--)
            if (children[i] is { IsLive: true, Canvas: null } child) Add(child, child.ToParent * toWorld, clip, taker, list);
        var target = new Target(taker ?? o, taker != null, (taker ?? o).Showing, list);
        if (o.Control is { } control) parts.Add(new(control, target, toWorld, clip, false));
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Drawable { IsOn: true, TakesPointer: true } drawing)
                parts.Add(new(drawing, target, toWorld, clip, drawing.IsSeenThrough));
    }

    /// <summary>
    /// The topmost part at a place in the world, or the topmost that the player can see. What has gone since is still on the map.
    /// </summary>
    public Part? At(Vector2 place, bool isSeen = false)
    {
        for (int i = 0; i < parts.Count; i++)
            if (!(isSeen && parts[i].IsSeenThrough) && Covers(parts[i], place)) return parts[i];
        return null;
    }

    bool Covers(in Part part, Vector2 place)
    {
        if (!Matrix3x2.Invert(part.ToWorld, out var inverse)) return false;
        var inBox = Vector2.Transform(place, inverse) - part.Stop.Owner.Corner;
        if (part.Stop is Control control ? !control.Covers(inBox) : !((Drawable)part.Stop).Covers(inBox)) return false;
        for (int clip = part.Clip; clip >= 0; clip = clips[clip].Outer)
        {
            var (window, toWorld, _) = clips[clip];
            if (!Matrix3x2.Invert(toWorld, out inverse) || !window.Holds(Vector2.Transform(place, inverse) - window.Corner)) return false;
        }
        return true;
    }
}
