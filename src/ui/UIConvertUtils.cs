using System.Numerics;

namespace Zephra;

/// <summary>Converts world coordinates to those of a screen.</summary>
public static class UIConvertUtils
{
    /// <summary>
    /// Converts a position in the world to one relative to the screen's centre. Without a canvas, the position is returned unchanged.
    /// </summary>
    public static Vector2 ConvertToUIPosition(Vector2 worldPosition, Canvas? canvas)
    {
        if (canvas != null) return AdjustUIPositionToRealCanvasSize(canvas.Owner, canvas.Owner.FromWorld(worldPosition));
        Debugger.Error("ConvertToUIPosition: canvas is null");
        return worldPosition;
    }

    /// <summary>Returns the size of the canvas in relation to the screen's size: 1 if it just covers the screen.</summary>
    public static Vector2 GetCanvasRealSizeRatio(SceneObject o) => GetHighestComponentInHierarchy<Canvas>(o)?.Owner is { } screen
        ? screen.Size * screen.Scale * Canvas.PerUnit / new Vector2(Canvas.Width, Canvas.Height)
        : Vector2.One;

    public static Vector2 AdjustUIPositionToRealCanvasSize(SceneObject o, Vector2 position) => position / GetCanvasRealSizeRatio(o).Y;

    /// <summary>Finds the first component of this type in the object's whole tree, beginning at the root.</summary>
    public static T? GetHighestComponentInHierarchy<T>(SceneObject o) where T : class
    {
        while (o.Parent is { } above) o = above;
        return o.All<T>().FirstOrDefault();
    }
}
