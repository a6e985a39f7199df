using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// While the player moves the window or changes its size, Windows and macOS keep the program in a loop of their own, and only ask for new
/// pictures. The game goes on in them.
/// </summary>
static unsafe class HeldWindow
{
    static Action showNext = static () => { };

    public static void Listen(Action next)
    {
        showNext = next;
        SDL_AddEventWatch(&Hear, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Hear(nint data, SDL_Event* e)
    {
        if (e->window is { type: SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1: not 0 }) showNext();
        return true;
    }
}
