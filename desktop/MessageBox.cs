using System.Text;
using SDL;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>
/// Asks a question in a dialog of the operating system. This works without a window, too. If there's a window, the game stands still until
/// the dialog is closed.
/// </summary>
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
                // On Windows the button for yes is usually on the left, elsewhere on the right.
                flags = OperatingSystem.IsWindows() ? SDL_MessageBoxFlags.SDL_MESSAGEBOX_BUTTONS_LEFT_TO_RIGHT : 0,
                window = SDL_GetKeyboardFocus(), title = titled, message = asked, numbuttons = no == null ? 1 : 2, buttons = buttons,
            };
            int answer;
            bool isAnswered = SDL_ShowMessageBox(&box, &answer);
            // On X11, the window behind the dialog has collected clicks and keys, too.
            SDL_PumpEvents();
            SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_KEY_DOWN);
            SDL_FlushEvent((uint)SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN);
            return isAnswered && answer == Yes;
        }
    }

    static byte[] Text(string text) => Encoding.UTF8.GetBytes(text + '\0');
}
