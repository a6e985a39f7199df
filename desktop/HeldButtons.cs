using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// Works around a fault on X11: when the window loses the focus, SDL ends its grab of the mouse, and the X server reports the button's
/// release to another window. SDL would then believe that the button is still held, and ignore the next press. So the window sends the
/// missing release to itself.
/// </summary>
static unsafe class HeldButtons
{
    const int ButtonRelease = 5, MaxButtons = 5;

    /// <summary>Xlib's button event, with the size of its largest event.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    struct ButtonEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nuint Window, Root, Child, Time;
        public int X, Y, RootX, RootY;
        public uint State, Button;
    }

    public static void Release(SDL_Window* window)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        float x, y;
        uint held = (uint)SDL_GetMouseState(&x, &y);
        var properties = SDL_GetWindowProperties(window);
        nint display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        nuint number = (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        for (int button = 1; button <= MaxButtons; button++)
        {
            if ((held & (1u << (button - 1))) == 0) continue;
            var release = new ButtonEvent
            {
                Type = ButtonRelease, Display = display, Window = number, X = (int)x, Y = (int)y, Button = (uint)button,
            };
            XSendEvent(display, number, 0, 0, &release);
        }
    }

    [DllImport("libX11.so.6")] static extern int XSendEvent(nint display, nuint window, int isPropagated, nint mask, ButtonEvent* sent);
}
