using System.Text;
using SDL;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>The desktop's own box with a question. It needs no window; one that there is stands still until it's answered.</summary>
static unsafe class MessageBox
{
    const int Yes = 1;

    public static bool Ask(string title, string message, string yes, string? no)
    {
        fixed (byte* titled = Text(title), asked = Text(message), agreed = Text(yes), refused = Text(no ?? ""))
        {
            var buttons = stackalloc SDL_MessageBoxButtonData[2];
            buttons[0] = new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, buttonID = Yes, text = agreed };
            buttons[1] = new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, text = refused };
            var box = new SDL_MessageBoxData
            {
                // Windows players look for the yes on the left, others on the right.
                flags = OperatingSystem.IsWindows() ? SDL_MessageBoxFlags.SDL_MESSAGEBOX_BUTTONS_LEFT_TO_RIGHT : 0,
                window = SDL_GetKeyboardFocus(), title = titled, message = asked, numbuttons = no == null ? 1 : 2, buttons = buttons,
            };
            int answer;
            return SDL_ShowMessageBox(&box, &answer) && answer == Yes;
        }
    }

    static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
