using SDL;
using SkiaSharp;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>The window's icon in task bars and window lists. Windows and macOS take it from the program file instead.</summary>
static unsafe class Icon
{
    /// <summary>The width and height of the icon in pixels. Window managers scale it down.</summary>
    const int Size = 128;

    public static void Show(SDL_Window* window)
    {
        if (!OperatingSystem.IsLinux()) return;
        var icon = Draw($"icon_app_{Size}");
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>
    /// Draws sprites on top of each other into a surface, in the format that the system needs. The caller has to destroy the surface.
    /// </summary>
    public static SDL_Surface* Draw(params ReadOnlySpan<string?> sprites)
    {
        using var drawing = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888));
        foreach (string? sprite in sprites)
            if (sprite != null) Sprites.Find(sprite)?.Paint(drawing.Canvas, SKRect.Create(Size, Size));
        var icon = SDL_CreateSurface(Size, Size, SDL_PIXELFORMAT_RGBA32);
        drawing.ReadPixels(new(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul), icon->pixels, icon->pitch, 0, 0);
        return icon;
    }
}
