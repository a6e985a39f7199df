using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// The part of the world that the window shows. The game's screen is in portrait format, keeps its aspect ratio and always fits into the
/// window. The rest of the window shows the world around the screen.
/// </summary>
public static class View
{
    /// <summary>The distance from the middle of the screen to its upper edge, in world units.</summary>
    public const float HalfHeight = Canvas.Height / Canvas.PerUnit / 2;

    /// <summary>The pixels per inch of a display with a scaling of 100%.</summary>
    public const float UsualPixelsPerInch = 96;

    /// <summary>The window's size in pixels.</summary>
    public static Vector2 Window { get; private set; } = new(Canvas.Width, Canvas.Height);

    /// <summary>The pixels per inch of the player's display, estimated from its scaling in the operating system.</summary>
    public static float PixelsPerInch { get; set; } = UsualPixelsPerInch;

    /// <summary>The number of pixels in a canvas unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>
    /// The part of the window that no notch or round corner of the display hides, in pixels from the window's upper left corner.
    /// </summary>
    public static SKRect SafeArea { get; private set; } = new(0, 0, Canvas.Width, Canvas.Height);

    /// <summary>The middle of the screen, as a place in the world.</summary>
    public static Vector2 Center => Vector2.Zero;

    /// <summary>Fits the screen into the safe area, or into the window if there's none.</summary>
    public static void Resize(int width, int height, SKRect? safeArea = null)
    {
        Window = new(Math.Max(1, width), Math.Max(1, height));
        SafeArea = safeArea is { IsEmpty: false } seen ? seen : new(0, 0, Window.X, Window.Y);
        Scale = Math.Min(SafeArea.Width / Canvas.Width, SafeArea.Height / Canvas.Height);
    }

    /// <summary>The matrix that turns positions in the world, where y points up, into pixels of the window.</summary>
    public static Matrix3x2 ToWindow
    {
        get
        {
            float s = Scale * Canvas.PerUnit;
            return new(s, 0, 0, -s, SafeArea.MidX, SafeArea.MidY);
        }
    }

    /// <summary>Whether a position in the world is inside the window.</summary>
    public static bool Shows(Vector2 place)
    {
        var pixel = Vector2.Transform(place, ToWindow);
        return pixel == Vector2.Clamp(pixel, default, Window);
    }

    public static Vector2 FromWindow(Vector2 pixel)
    {
        float s = Scale * Canvas.PerUnit;
        return new((pixel.X - SafeArea.MidX) / s, (SafeArea.MidY - pixel.Y) / s);
    }

    /// <summary>The whole window in canvas units, relative to the screen's upper left corner. Y points down.</summary>
    public static SKRect Area => SKRect.Create(Canvas.Width / 2 - SafeArea.MidX / Scale, Canvas.Height / 2 - SafeArea.MidY / Scale,
        Window.X / Scale, Window.Y / Scale);
}
