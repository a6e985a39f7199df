using System.Numerics;

namespace Zephra.Engine;

/// <summary>Finds the object under a point of the world.</summary>
static class HitTest
{
    /// <summary>
    /// Returns the topmost object at this position whose control or drawing receives the pointer, or null if there's none.
    /// </summary>
    public static SceneObject? At(Vector2 place)
    {
        // From front to back: canvases, then objects without a canvas, then canvases with a negative order.
        var layers = Renderer.Canvases;
        int next = layers.Count - 1;
        for (; next >= 0 && layers[next].Order >= 0; next--)
            if (Hit(layers[next], place) is { } found) return found;
        for (int i = World.Roots.Length - 1; i >= 0; i--)
            if (Hit(World.Roots[i], place) is { } found) return found;
        for (; next >= 0; next--)
            if (Hit(layers[next], place) is { } found) return found;
        return null;
    }

    static SceneObject? Hit(Canvas layer, Vector2 place)
    {
        for (var above = layer.Owner.Parent; above != null; above = above.Parent)
            if (above.Fade is { TakesPointer: false }) return null;
        return Matrix3x2.Invert(layer.Owner.ToWorld, out var inverse) ? HitObject(layer.Owner, Vector2.Transform(place, inverse)) : null;
    }

    static SceneObject? Hit(SceneObject o, Vector2 inParent) =>
        o.IsLive && o.Canvas == null && Matrix3x2.Invert(o.ToParent, out var inverse)
            ? HitObject(o, Vector2.Transform(inParent, inverse))
            : null;

    static SceneObject? HitObject(SceneObject o, Vector2 place)
    {
        if (o.Fade is { TakesPointer: false }) return null;
        var inBox = place - o.Corner;
        if (o.Clip != null && !o.Holds(inBox)) return null;
        var children = o.ChildrenByOrder;
        for (int i = children.Count - 1; i >= 0; i--)
            if (Hit(children[i], place) is { } found) return found;
        if (o.Control is { } control && control.Covers(inBox)) return o;
        foreach (var c in o.Components)
            if (c is Drawable { IsOn: true, TakesPointer: true } drawing && drawing.Covers(inBox)) return o;
        return null;
    }
}
