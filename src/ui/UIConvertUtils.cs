using System.Numerics;

namespace Zephra;

/// <summary>From the world to a screen's own units.</summary>
public static class UIConvertUtils
{
    /// <summary>Seen from the screen's middle. Without a screen the place stays as it is.</summary>
    public static Vector2 ConvertToUIPosition(Vector2 worldPosition, Canvas? canvas)
    {
        if (canvas != null) return AdjustUIPositionToRealCanvasSize(canvas.Owner, canvas.Owner.FromWorld(worldPosition));
        Debugger.Error("ConvertToUIPosition: canvas is null");
        return worldPosition;
    }

    /// <summary>How much larger than the screen its canvas is: 1 where it just covers it.</summary>
    public static Vector2 GetCanvasRealSizeRatio(SceneObject o) => GetHighestComponentInHierarchy<Canvas>(o)?.Owner is { } screen
        ? screen.Size * screen.Scale * Canvas.PerUnit / new Vector2(Canvas.Width, Canvas.Height)
        : Vector2.One;

    public static Vector2 AdjustUIPositionToRealCanvasSize(SceneObject o, Vector2 position) => position / GetCanvasRealSizeRatio(o).Y;

    /// <summary>The first one in the whole tree that an object is part of.</summary>
    public static T? GetHighestComponentInHierarchy<T>(SceneObject o) where T : class
    {
        while (o.Parent is { } above) o = above;
        return o.All<T>().FirstOrDefault();
    }
}
