using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// Keeps the game running while the player moves or resizes the window. Meanwhile, Windows and macOS run a loop of their own, which only
/// asks the window to redraw. The game runs a frame for each of these requests.
/// </summary>
static unsafe class HeldWindow
{
    static Action showNext = () => { };

    public static void Listen(Action next)
    {
        showNext = next;
        SDL_AddEventWatch(&HandleEvent, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool HandleEvent(nint data, SDL_Event* e)
    {
        if (e->window is { type: SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1: not 0 }) showNext();
        return true;
    }
}
