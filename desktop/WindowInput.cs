using System.Numerics;
using System.Text;
using SDL;
using SkiaSharp;
using Zephra.Engine;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Zephra.Desktop;

/// <summary>Passes the events of mouse, fingers and keys on to the engine.</summary>
sealed unsafe class WindowInput(SDL_Window* window)
{
    /// <summary>
    /// A click this soon after the window has got the focus has only brought it to the front, and is ignored, unless it's on a text field.
    /// </summary>
    const ulong FocusClickNanoseconds = 100_000_000;

    /// <summary>The time that an input method needs at most to send the text that it should forget.</summary>
    const uint LateTextMilliseconds = 20;

    bool isTyping;
    SKRect typingAt;

    /// <summary>The text that <see cref="TypeLate"/> has typed for the last key. Windows may still report it afterwards.</summary>
    string typedLate = "";

    /// <summary>The time of the event by which the window last got the focus, in nanoseconds.</summary>
    public ulong FocusedAt { private get; set; }

    public void Handle(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EVENT_MOUSE_MOTION:
                Pointer.Move(Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button > SDLButton.SDL_BUTTON_RIGHT:
                break; // the thumb's buttons, for back and forward
            case SDL_EVENT_MOUSE_BUTTON_DOWN when e.common.timestamp > FocusedAt + FocusClickNanoseconds || IsOnField(e.button):
                SDL_CaptureMouse(true);
                Pointer.Press(Pixel(e.button.x, e.button.y), Button(e.button.Button));
                break;
            case SDL_EVENT_MOUSE_BUTTON_UP:
                SDL_CaptureMouse(false);
                Pointer.Release(Pixel(e.button.x, e.button.y), Button(e.button.Button));
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                Pointer.Wheel(new(e.wheel.x, e.wheel.y));
                break;
            case SDL_EVENT_FINGER_DOWN when IsOnScreen(e.tfinger):
                Pointer.Fingers++;
                break;
            case SDL_EVENT_FINGER_UP or SDL_EVENT_FINGER_CANCELED when IsOnScreen(e.tfinger):
                Pointer.Fingers--;
                break;
            case SDL_EVENT_KEY_DOWN when SwitchesFullScreen(e.key):
                if (!e.key.repeat) SwitchFullScreen();
                break;
            case SDL_EVENT_KEY_DOWN:
                Keyboard.Down(KeyOf(e.key));
                typedLate = isTyping ? "" : TypeLate(e.key);
                break;
            case SDL_EVENT_KEY_UP:
                Keyboard.Up(KeyOf(e.key));
                break;
            case SDL_EVENT_TEXT_INPUT:
                string text = e.text.GetText() ?? "";
                if (text != typedLate) Keyboard.Type(text);
                typedLate = "";
                break;
            case SDL_EVENT_TEXT_EDITING:
                Keyboard.Compose(e.edit.GetText() ?? "");
                break;
        }
    }

    static bool SwitchesFullScreen(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_F11 || key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    void SwitchFullScreen() => SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    // ---- Mouse and fingers ----

    /// <summary>
    /// Ends a composition when the window loses the focus, and cancels a press: the system no longer reports when the button is released.
    /// </summary>
    public void LetGo()
    {
        Keyboard.EndComposition();
        Pointer.Cancel();
        HeldButtons.Release(window);
    }

    bool IsOnField(in SDL_MouseButtonEvent click) =>
        Pointer.ObjectAt(View.FromWindow(Pixel(click.x, click.y)))?.Get<InputField>() != null;

    /// <summary>
    /// Updates the pointer's position after the window was moved or resized. The system only reports movements of the pointer itself.
    /// </summary>
    public void FindPointer()
    {
        if (SDL_GetMouseFocus() != window) return;
        float x, y;
        int left, top;
        SDL_GetGlobalMouseState(&x, &y);
        SDL_GetWindowPosition(window, &left, &top);
        Pointer.Move(Pixel(x - left, y - top));
    }

    /// <summary>Whether the finger is on the screen, and not on a touchpad.</summary>
    static bool IsOnScreen(in SDL_TouchFingerEvent finger) =>
        SDL_GetTouchDeviceType(finger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT;

    Vector2 Pixel(float x, float y) => new Vector2(x, y) * SDL_GetWindowPixelDensity(window);

    static PointerButton Button(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_RIGHT => PointerButton.Secondary,
        SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
        _ => PointerButton.Primary,
    };

    // ---- Typing ----

    /// <summary>Returns the key's name. On some keyboards, brackets need AltGr.</summary>
    static Key KeyOf(in SDL_KeyboardEvent key) => Keys.Of(HasAltGr(key) ? CharacterOf(key) : key.key);

    /// <summary>Whether AltGr is held. On Windows, it's reported as Ctrl with Alt.</summary>
    static bool HasAltGr(in SDL_KeyboardEvent key) =>
        key.mod.HasFlag(SDL_Keymod.SDL_KMOD_MODE) || key.mod.HasFlag(SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_RALT);

    static SDL_Keycode CharacterOf(in SDL_KeyboardEvent key) => SDL_GetKeyFromScancode(key.scancode,
        HasAltGr(key) ? key.mod & SDL_Keymod.SDL_KMOD_SHIFT | SDL_Keymod.SDL_KMOD_MODE : key.mod, false);

    /// <summary>
    /// Types the key's character, and returns it. The system only does so if a field had the focus when the key was pressed: in a long
    /// frame, the player may have clicked on the field just before. Without a field, the text is ignored. Space is left out: it may have
    /// pressed the button that brought the field.
    /// </summary>
    static string TypeLate(in SDL_KeyboardEvent key)
    {
        bool isShortcut = (key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_ALT | SDL_Keymod.SDL_KMOD_GUI)) != 0 && !HasAltGr(key);
        bool isOnPad = key.key is >= SDL_Keycode.SDLK_KP_1 and <= SDL_Keycode.SDLK_KP_0 && (key.mod & SDL_Keymod.SDL_KMOD_NUM) != 0;
        uint letter = isOnPad ? '0' + (key.key - SDL_Keycode.SDLK_KP_1 + 1) % 10 : (uint)CharacterOf(key);
        if (isShortcut || letter == ' ' || !Rune.IsValid(letter) || Rune.IsControl(new(letter))) return "";
        string text = $"{new Rune(letter)}";
        Keyboard.Type(text);
        return text;
    }

    /// <summary>
    /// Switches input methods on while a text field has the focus, and off otherwise. They show their suggestions beside the caret.
    /// </summary>
    public void FollowFocus()
    {
        if (isTyping != Focus.IsTyping)
        {
            isTyping = !isTyping;
            if (isTyping) SDL_StartTextInput(window);
            else SDL_StopTextInput(window);
        }
        if (!isTyping || Keyboard.TypingAt == typingAt) return;
        typingAt = Keyboard.TypingAt;
        float density = SDL_GetWindowPixelDensity(window);
        var caret = new SDL_Rect
        {
            x = (int)(typingAt.Left / density), y = (int)(typingAt.Top / density), w = 1, h = (int)(typingAt.Height / density),
        };
        SDL_SetTextInputArea(window, &caret, 0);
    }

    /// <summary>
    /// Makes the input method forget what it's composing. Some still send the text, which mustn't get into the next field. Text input stays
    /// on until it has come: else X11 would keep the next letter from the input method.
    /// </summary>
    public void ResetInputMethod()
    {
        SDL_StopTextInput(window);
        isTyping = SDL_StartTextInput(window);
        SDL_Delay(LateTextMilliseconds);
        SDL_PumpEvents();
        SDL_FlushEvents((uint)SDL_EVENT_TEXT_EDITING, (uint)SDL_EVENT_TEXT_INPUT);
    }
}
