using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// The computer is switched off while the game runs. Windows waits for the answer to its question and no longer, and an X server has gone
/// without one; other systems end a program as usual.
/// </summary>
static unsafe class SessionEnd
{
    const uint QueryEndSession = 0x11;

    static Action end = static () => { };

    /// <summary>The game ends within that call, on the main thread.</summary>
    public static void Listen(SDL_Window* window, Action ended)
    {
        end = ended;
        if (OperatingSystem.IsWindows())
            SetWindowSubclass(SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0), &Hear, 0, 0);
        else if (SDL_GetCurrentVideoDriver() == "x11") XSetIOErrorHandler(&Lose);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint Hear(nint window, uint message, nint first, nint second, nint id, nint data)
    {
        if (message == QueryEndSession) Guard.Try(end);
        return DefSubclassProc(window, message, first, second);
    }

    /// <summary>The program has ended when this returns.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Lose(nint display)
    {
        Guard.Try(end);
        return 0;
    }

    [DllImport("comctl32")]
    static extern int SetWindowSubclass(nint window, delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint, nint, nint> hear, nint id,
        nint data);

    [DllImport("comctl32")] static extern nint DefSubclassProc(nint window, uint message, nint first, nint second);
    [DllImport("libX11.so.6")] static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> lose);
}
