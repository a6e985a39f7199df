using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// What part of the world the window shows: the whole screen, a portrait picture that keeps its shape, and whatever is around it.
/// </summary>
public static class View
{
    /// <summary>From the middle of the view to its upper edge, in world units.</summary>
    public const float HalfHeight = Canvas.Height / Canvas.PerUnit / 2;

    /// <summary>Of a screen on which nothing is enlarged.</summary>
    public const float UsualPixelsPerInch = 96;

    /// <summary>The window's size in pixels.</summary>
    public static Vector2 Window { get; private set; } = new(Canvas.Width, Canvas.Height);

    /// <summary>As the system has it: how large things are on the player's screen.</summary>
    public static float PixelsPerInch { get; set; } = UsualPixelsPerInch;

    /// <summary>Pixels of one canvas unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>
    /// The part of the window that surely can be seen, in pixels from its upper left corner: a camera may look out of the rest.
    /// </summary>
    public static SKRect SafeArea { get; private set; } = new(0, 0, Canvas.Width, Canvas.Height);

    /// <summary>The middle of the screen, as a place in the world.</summary>
    public static Vector2 Center => Vector2.Zero;

    /// <summary>The screen fits into the safe area, if there is one; the sky fills the window.</summary>
    public static void Resize(int width, int height, SKRect? safeArea = null)
    {
        Window = new(Math.Max(1, width), Math.Max(1, height));
        SafeArea = safeArea is { IsEmpty: false } seen ? seen : new(0, 0, Window.X, Window.Y);
        Scale = Math.Min(SafeArea.Width / Canvas.Width, SafeArea.Height / Canvas.Height);
    }

    /// <summary>From the world, where y points up, to pixels of the window.</summary>
    public static Matrix3x2 ToWindow
    {
        get
        {
            float s = Scale * Canvas.PerUnit;
            return new(s, 0, 0, -s, SafeArea.MidX, SafeArea.MidY);
        }
    }

    /// <summary>Whether a place in the world lies in the window.</summary>
    public static bool Shows(Vector2 place) =>
        Vector2.Transform(place, ToWindow) is var pixel && pixel == Vector2.Clamp(pixel, default, Window);

    public static Vector2 FromWindow(Vector2 pixel)
    {
        float s = Scale * Canvas.PerUnit;
        return new((pixel.X - SafeArea.MidX) / s, (SafeArea.MidY - pixel.Y) / s);
    }

    /// <summary>All that the window shows, in canvas units from the screen's upper left corner; y points down.</summary>
    public static SKRect Area => SKRect.Create(Canvas.Width / 2 - SafeArea.MidX / Scale, Canvas.Height / 2 - SafeArea.MidY / Scale,
        Window.X / Scale, Window.Y / Scale);
}
