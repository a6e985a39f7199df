using SDL;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// Restores the window as the player has left it. If it fills the screen, its size and position from before are kept, too.
/// </summary>
sealed unsafe class WindowPlace
{
    /// <summary>The window's height at the first start, as a share of the screen's free height.</summary>
    const float ShareOfScreen = 0.92f;

    /// <summary>The states in which the window fills the screen.</summary>
    const SDL_WindowFlags Filling = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;

    static readonly Kept<int?> keptWidth = new("Window.width") { StaysHere = true }, keptHeight = new("Window.height") { StaysHere = true },
        keptLeft = new("Window.left") { StaysHere = true }, keptTop = new("Window.top") { StaysHere = true };
    static readonly Kept<int> keptState = new("Window.state") { StaysHere = true };

    readonly SDL_Window* window;

    /// <summary>
    /// The window's last position and size at which it didn't fill the screen, or null if it has filled the screen since the start.
    /// </summary>
    (int Left, int Top, int Width, int Height)? own;

    public WindowPlace(SDL_Window* window)
    {
        this.window = window;
        if ((keptLeft.Value, keptTop.Value) is not ({ } left, { } top)) return;
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        var free = FreeRoom();
        SDL_SetWindowPosition(window, Between(free.x, left, free.x + free.w - width), Between(free.y, top, free.y + free.h - height));
    }

    public static SDL_WindowFlags KeptState => (SDL_WindowFlags)keptState.Value & Filling;

    /// <summary>Returns the window's size at the start. Shape is the aspect ratio for the first start, width divided by height.</summary>
    public static (int Width, int Height) SizeFor(float shape)
    {
        var free = FreeRoom();
        int height = keptHeight.Value is { } kept && kept <= free.h ? kept : (int)(Math.Min(free.w / shape, free.h) * ShareOfScreen);
        return (Math.Min(keptWidth.Value ?? Width(height, shape), free.w), height);
    }

    public static int Width(int height, float shape) => (int)MathF.Round(height * shape);

    static int Between(int least, int wanted, int most) => Math.Max(least, Math.Min(wanted, most));

    /// <summary>
    /// Returns the part of the screen that the desktop's bars leave free. This is the screen on which the window was last, or the nearest
    /// one if that screen is gone. At the first start, it's the main screen.
    /// </summary>
    static SDL_Rect FreeRoom()
    {
        var corner = new SDL_Point { x = keptLeft.Value ?? 0, y = keptTop.Value ?? 0 };
        SDL_Rect free;
        return SDL_GetDisplayUsableBounds(keptLeft.Value == null ? SDL_GetPrimaryDisplay() : SDL_GetDisplayForPoint(&corner), &free)
            ? free : new() { w = (int)Canvas.Height, h = (int)Canvas.Height };
    }

    /// <summary>
    /// Remembers the window's size and position, unless it fills the screen: the system then doesn't report the old ones any more. Called
    /// in each frame.
    /// </summary>
    public void Follow()
    {
        if ((SDL_GetWindowFlags(window) & Filling) != 0) return;
        int left, top, width, height;
        SDL_GetWindowPosition(window, &left, &top);
        SDL_GetWindowSize(window, &width, &height);
        own = (left, top, width, height);
    }

    public void Save()
    {
        keptState.Value = (int)(SDL_GetWindowFlags(window) & Filling);
        if (own is var (left, top, width, height))
            (keptLeft.Value, keptTop.Value, keptWidth.Value, keptHeight.Value) = (left, top, width, height);
    }
}
