using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// Ends the game properly when the computer is shut down. Windows asks the game first, and ends it after the answer. An X server closes its
/// connection without asking. Other systems end the program as usual.
/// </summary>
static unsafe class SessionEnd
{
    const uint QueryEndSession = 0x11;

    static Action end = () => { };

    /// <summary>
    /// Listens for the end of the session. The callback must end the game before it returns. It's called on the main thread.
    /// </summary>
    public static void Listen(SDL_Window* window, Action ended)
    {
        end = ended;
        if (OperatingSystem.IsWindows())
        {
            nint handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
            SetWindowSubclass(handle, &HandleMessage, 0, 0);
        }
        else if (SDL_GetCurrentVideoDriver() == "x11") XSetIOErrorHandler(&HandleLostServer);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint HandleMessage(nint window, uint message, nint first, nint second, nint id, nint data)
    {
        if (message == QueryEndSession) Guard.Try(end);
        return DefSubclassProc(window, message, first, second);
    }

    /// <summary>Called when the connection to the X server is lost. Xlib ends the process when this returns.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int HandleLostServer(nint display)
    {
        Guard.Try(end);
        return 0;
    }

    [DllImport("comctl32")]
    static extern int SetWindowSubclass(nint window, delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint, nint, nint> handler,
        nint id, nint data);

    [DllImport("comctl32")] static extern nint DefSubclassProc(nint window, uint message, nint first, nint second);
    [DllImport("libX11.so.6")] static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);
}
