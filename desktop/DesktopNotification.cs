using System.Runtime.InteropServices;
using SDL;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>Shows notifications on the desktop. This works without a window, too.</summary>
static unsafe class DesktopNotification
{
    /// <summary>Shows a notification. Returns false if the desktop can't show any.</summary>
    public static bool Show(Notification shown)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_EVENTS) || !SDL_RequestNotificationPermission()) return false;
        var picture = (shown.Picture ?? shown.Background) == null ? null : Icon.Draw(shown.Background, shown.Picture);
        var properties = SDL_CreateProperties();
        SDL_SetStringProperty(properties, "SDL.notification.title", shown.Title);
        SDL_SetStringProperty(properties, "SDL.notification.message", shown.Text);
        SDL_SetStringProperty(properties, "SDL.notification.sound", shown.HasSound ? "default" : "silent");
        SDL_SetPointerProperty(properties, "SDL.notification.image", (nint)picture);
        bool isShown = SDL_ShowNotificationWithProperties(properties) != 0;
        SDL_DestroyProperties(properties);
        SDL_DestroySurface(picture);
        return isShown;
    }

    // The SDL binding doesn't have these two functions yet.

    [DllImport("SDL3")]
    [return: MarshalAs(UnmanagedType.I1)]
    static extern bool SDL_RequestNotificationPermission();

    [DllImport("SDL3")] static extern uint SDL_ShowNotificationWithProperties(SDL_PropertiesID properties);
}
