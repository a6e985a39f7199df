using System.Drawing;
using System.Numerics;

namespace Zephra;

public static class RectExtensions
{
    public static float GetWidth(this SceneObject o) => o.Width;
    public static float GetHeight(this SceneObject o) => o.Height;

    /// <summary>Changes the width. The pivot stays where it is.</summary>
    public static void SetWidth(this SceneObject o, float width) => o.Width = width;
    public static void SetHeight(this SceneObject o, float height) => o.Height = height;

    /// <summary>Returns the object's box in world coordinates. The object mustn't be rotated.</summary>
    public static RectangleF GetBounds(this SceneObject o)
    {
        var toWorld = o.ToWorld;
        var corner = Vector2.Transform(o.Corner, toWorld);
        return new(new PointF(corner), new SizeF(Vector2.Transform(o.Corner + o.Size, toWorld) - corner));
    }
}
