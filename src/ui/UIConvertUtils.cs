using System.Numerics;

namespace Zephra;

/// <summary>Converts world coordinates to those of a screen.</summary>
public static class UIConvertUtils
{
    /// <summary>Relative to the screen's centre. Without a screen the position is returned as it is.</summary>
    public static Vector2 ConvertToUIPosition(Vector2 worldPosition, Canvas? canvas)
    {
        if (canvas != null) return AdjustUIPositionToRealCanvasSize(canvas.Owner, canvas.Owner.FromWorld(worldPosition));
        Debugger.Error("ConvertToUIPosition: canvas is null");
        return worldPosition;
    }

    /// <summary>The canvas's size in relation to the screen's: 1 if it just covers it.</summary>
    public static Vector2 GetCanvasRealSizeRatio(SceneObject o) => GetHighestComponentInHierarchy<Canvas>(o)?.Owner is { } screen
        ? screen.Size * screen.Scale * Canvas.PerUnit / new Vector2(Canvas.Width, Canvas.Height)
        : Vector2.One;

    public static Vector2 AdjustUIPositionToRealCanvasSize(SceneObject o, Vector2 position) => position / GetCanvasRealSizeRatio(o).Y;

    /// <summary>The component of the topmost ancestor that has one.</summary>
    public static T? GetHighestComponentInHierarchy<T>(SceneObject o) where T : class
    {
        while (o.Parent is { } above) o = above;
        return o.All<T>().FirstOrDefault();
    }
}
