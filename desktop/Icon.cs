using SDL;
using SkiaSharp;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>The window's sign in task bars and lists of windows. Where programs carry their own, the system takes it from there.</summary>
static unsafe class Icon
{
    /// <summary>Window managers make smaller ones of it.</summary>
    const int Size = 128;

    public static void Show(SDL_Window* window)
    {
        if (!OperatingSystem.IsLinux()) return;
        using var drawing = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888));
        Sprites.Find($"icon_app_{Size}")?.Paint(drawing.Canvas, SKRect.Create(Size, Size));
        var icon = SDL_CreateSurface(Size, Size, SDL_PIXELFORMAT_RGBA32);
        drawing.ReadPixels(new(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul), icon->pixels, icon->pitch, 0, 0);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }
}
