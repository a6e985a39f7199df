/*
 * Shorthands that change one coordinate, the scale or the collider layers of a scene object
 * through its own properties.
 */
namespace Zephra;

public static class TransformExt
{
    public static void AddLocalPositionY(this SceneObject o, float dy) => o.Y += dy;
    public static void SetLocalPositionX(this SceneObject o, float x) => o.X = x;
    public static void SetLocalPositionY(this SceneObject o, float y) => o.Y = y;
    public static void SetLocalScaleXY(this SceneObject o, float x, float y) => o.Scale = new(x, y);

    /// <summary>Sets the physics layer of an object and all its descendants.</summary>
    public static void ChangeLayersRecursively(this SceneObject o, int layer)
    {
        // Switched-off objects are included, so their colliders already have the layer when
        // they're switched on.
        foreach (var collider in o.All<Collider>(withInactive: true)) collider.Layer = layer;
    }

    public static string GetFullName(this SceneObject o) => o.Path;
}
