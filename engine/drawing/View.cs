using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// What part of the world the window shows: a portrait picture that keeps its shape, centred, with bars beside it.
public static class View
{
    /// From the middle of the view to its upper edge, in world units.
    public const float HalfHeight = Canvas.Height / Canvas.PerUnit / 2;

    /// The colour of the bars.
    public static SKColor Outside { get; set; } = new(0xFF0D0826);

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

    /// The picture's own part of the window.
    internal static SKRect Frame
    {
        get
        {
            float w = Canvas.Width * Scale, h = Canvas.Height * Scale;
            return SKRect.Create((Window.X - w) / 2, (Window.Y - h) / 2, w, h);
        }
    }
}
