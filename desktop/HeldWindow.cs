using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// While the player moves or resizes the window, Windows and macOS run a loop of their own, which only asks for new pictures. The game goes
/// on within these requests.
/// </summary>
static unsafe class HeldWindow
{
    static Action showNext = static () => { };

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
