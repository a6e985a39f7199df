using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// What part of the world the window shows: the whole screen, a portrait picture that keeps its shape, and whatever is around it.
public static class View
{
    /// From the middle of the view to its upper edge, in world units.
    public const float HalfHeight = Canvas.Height / Canvas.PerUnit / 2;

    /// The window's size in pixels.
    public static Vector2 Window { get; private set; } = new(Canvas.Width, Canvas.Height);

    /// Pixels of one canvas unit.
    public static float Scale { get; private set; } = 1;

    /// The place in the world that the window's middle shows.
    public static Vector2 Center { get; set; }

    public static void Resize(int width, int height)
    {
        Window = new(Math.Max(1, width), Math.Max(1, height));
        Scale = Math.Min(Window.X / Canvas.Width, Window.Y / Canvas.Height);
    }

    /// From the world, where y points up, to pixels of the window.
    public static Matrix3x2 ToWindow
    {
        get
        {
            float s = Scale * Canvas.PerUnit;
            return new(s, 0, 0, -s, Window.X / 2 - Center.X * s, Window.Y / 2 + Center.Y * s);
        }
    }

    public static Vector2 FromWindow(Vector2 pixel)
    {
        float s = Scale * Canvas.PerUnit;
        return new((pixel.X - Window.X / 2) / s + Center.X, (Window.Y / 2 - pixel.Y) / s + Center.Y);
    }

    /// All that the window shows, in canvas units from the screen's upper left corner; y points down.
    public static SKRect Area
    {
        get
        {
            var size = Window / Scale;
            return SKRect.Create((Canvas.Width - size.X) / 2, (Canvas.Height - size.Y) / 2, size.X, size.Y);
        }
    }
}
