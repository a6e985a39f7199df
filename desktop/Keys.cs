/*
 * Translates SDL's key codes into the engine's keys through a single switch, which merges left and
 * right modifiers, counts the GUI keys as Control, and gives Key.None for codes it doesn't list.
 */
using SDL;
using Zephra.Engine;
using static SDL.SDL_Keycode;

namespace Zephra.Desktop;

static class Keys
{
    /// <summary>
    /// Letters are mapped by their distance from A: SDLK_C gives Key.A + 2, so Key has to keep A to
    /// Z in unbroken order.
    /// </summary>
    public static Key Of(SDL_Keycode code) => code switch
    {
        >= SDLK_A and <= SDLK_Z => Key.A + (int)(code - SDLK_A),
        SDLK_ESCAPE or SDLK_AC_BACK => Key.Escape,
        SDLK_RETURN or SDLK_KP_ENTER => Key.Enter,
        SDLK_TAB => Key.Tab,
        SDLK_SPACE => Key.Space,
        SDLK_BACKSPACE => Key.Backspace,
        SDLK_DELETE => Key.Delete,
        SDLK_LEFT => Key.Left,
        SDLK_RIGHT => Key.Right,
        SDLK_UP => Key.Up,
        SDLK_DOWN => Key.Down,
        SDLK_HOME => Key.Home,
        SDLK_END => Key.End,
        SDLK_PAGEUP => Key.PageUp,
        SDLK_PAGEDOWN => Key.PageDown,
        SDLK_LSHIFT or SDLK_RSHIFT => Key.Shift,
        SDLK_LCTRL or SDLK_RCTRL or SDLK_LGUI or SDLK_RGUI => Key.Control,
        SDLK_LALT or SDLK_RALT => Key.Alt,
        SDLK_SEMICOLON => Key.Semicolon,
        SDLK_LEFTBRACKET => Key.OpenBracket,
        SDLK_RIGHTBRACKET => Key.CloseBracket,
        _ => Key.None,
    };
}
