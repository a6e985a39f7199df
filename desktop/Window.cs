using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using Zephra.Engine;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Zephra.Desktop;

/// <summary>
/// The game's window: hands input to the engine, runs a frame for every picture the screen shows, and tells when the player looks away.
/// </summary>
sealed unsafe class Window : IDisposable
{
    /// <summary>Of the screen's free room, when the window opens for the first time.</summary>
    const float ShareOfScreen = 0.92f;
    const int SmallestHeight = 480;
    const float UsualRate = 60;

    /// <summary>In a narrower window, the sky would end within it.</summary>
    const float NarrowestShape = 0.5f;

    /// <summary>No window gets there. But without a limit, some window managers open this one as small as it can be.</summary>
    const float WidestShape = 100;

    static readonly Kept<int?> keptWidth = new("Window.width") { StaysHere = true }, keptHeight = new("Window.height") { StaysHere = true };
    static readonly Kept<int> keptState = new("Window.state") { StaysHere = true };

    /// <summary>How the window fills the screen, if it does.</summary>
    const SDL_WindowFlags Filling = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;

    /// <summary>In seconds: a fifth of a frame, since what begins within it may take three times as long.</summary>
    const double LongWork = 0.003;

    /// <summary>How often the game looks up while it's minimised.</summary>
    const int AwayMilliseconds = 1000;

    readonly SDL_Window* window;
    readonly Surface surface;

    /// <summary>Since the last frame began.</summary>
    readonly Stopwatch clock = new();

    bool isTyping, isMinimised, isInFrame, isSceneNew;
    double frameSeconds;
    static volatile bool isOrdered;
    SKRect typingAt;

    /// <summary>Reminders are signed with the first name; else it would be "Zephra.exe".</summary>
    static Window() => SDL_SetAppMetadata("Zephra", App.Version, "Zephra");

    /// <summary>
    /// Null where no window can be opened; the reason is then in the error. The shape, width by height, is that of the first time.
    /// </summary>
    public static Window? Open(string title, float shape, out string error)
    {
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "1"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // XInput2 tells of each click twice. Where the window manager holds one of them back, a quick click would count as two.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        error = "";
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            error = $"no display: {SDL_GetError()}";
            return null;
        }
        var free = FreeRoom();
        int height = Math.Min(keptHeight.Value ?? (int)(free.w * ShareOfScreen / shape), (int)(free.h * ShareOfScreen)),
            width = Math.Min(keptWidth.Value ?? Width(height, shape), free.w);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN | (SDL_WindowFlags)keptState.Value & Filling;
        if (Surface.Open(title, width, height, flags) is { } surface) return new Window(surface);
        error = $"no window: {SDL_GetError()}";
        SDL_Quit();
        return null;
    }

    Window(Surface surface)
    {
        this.surface = surface;
        window = surface.Window;
        surface.Fit();
        Sprites.Immediate = false;
        Loop.LongWork = LongWork;
        FrameDone += ShowIcon;
        MeasureRate();
        SDL_SetWindowAspectRatio(window, NarrowestShape, WidestShape);
        SDL_SetWindowMinimumSize(window, Width(SmallestHeight, Canvas.Width / Canvas.Height), SmallestHeight);
        Keyboard.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Keyboard.WriteClipboard = text => SDL_SetClipboardText(text);
        App.Browse = OperatingSystem.IsLinux() ? LinuxBrowser.Show : static address =>
        {
            if (SDL_OpenURL(address)) return;
            Log.Warning($"{address} can't be shown: {SDL_GetError()}");
            App.BrowseFailed(address);
        };
        App.Vibrate = Haptics.Vibrate;
        App.Notify = Notify;
        App.Ask = MessageBox.Ask;
    }

    /// <summary>The window comes with its first picture, which takes its time, and is never black.</summary>
    public void Show()
    {
        Loop.Frame(0); // the scene begins with the next one
        Loop.Frame(0, surface.Draw);
        SDL_ShowWindow(window);
        surface.Draw(); // the system may have kept nothing for a window that nobody saw
        Scenes.Loaded += _ => isSceneNew = true;
        FrameDone?.Invoke();
    }

    /// <summary>It can wait until the game is seen.</summary>
    void ShowIcon()
    {
        FrameDone -= ShowIcon;
        Icon.Show(window);
    }

    /// <summary>False where the desktop shows none. It needs no window.</summary>
    public static bool Notify(Notification shown)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_EVENTS) || !SDL_RequestNotificationPermission()) return false;
        var picture = (shown.Picture ?? shown.Background) == null ? null : Icon.Draw(shown.Background, shown.Picture);
        var asked = SDL_CreateProperties();
        SDL_SetStringProperty(asked, "SDL.notification.title", shown.Title);
        SDL_SetStringProperty(asked, "SDL.notification.message", shown.Text);
        SDL_SetStringProperty(asked, "SDL.notification.sound", shown.HasSound ? "default" : "silent");
        SDL_SetPointerProperty(asked, "SDL.notification.image", (nint)picture);
        bool isShown = SDL_ShowNotificationWithProperties(asked) != 0;
        SDL_DestroyProperties(asked);
        SDL_DestroySurface(picture);
        return isShown;
    }

    /// <summary>The player's language, until he chooses one.</summary>
    public static void FindLocale()
    {
        using var locales = SDL_GetPreferredLocales();
        if (locales is not { Count: > 0 } || PtrToStringUTF8(locales[0].language) is not { } language) return;
        App.Locale = PtrToStringUTF8(locales[0].country) is { } country ? $"{language}-{country}" : language;
    }

    static int Width(int height, float shape) => (int)MathF.Round(height * shape);

    /// <summary>On the screen, without bars of the desktop.</summary>
    static SDL_Rect FreeRoom()
    {
        SDL_Rect free;
        return SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free) ? free : new() { w = (int)Canvas.Height, h = (int)Canvas.Height };
    }

    /// <summary>A frame for every picture that the screen can show.</summary>
    void MeasureRate()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        frameSeconds = 1 / (mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : UsualRate);
    }

    // The binding doesn't have these two yet.

    [DllImport("SDL3")]
    [return: MarshalAs(UnmanagedType.I1)]
    static extern bool SDL_RequestNotificationPermission();

    [DllImport("SDL3")]
    static extern uint SDL_ShowNotificationWithProperties(SDL_PropertiesID asked);

    /// <summary>Raised after each frame, for code that measures them.</summary>
    public static event Action? FrameDone;

    /// <summary>The system ends the program. From any thread; also reaches a minimised window, which runs no frames.</summary>
    public static void Close()
    {
        isOrdered = true;
        var quit = new SDL_Event { type = (uint)SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    /// <summary>Brings the window to the front. From any thread, too.</summary>
    public static void AskToCome()
    {
        var come = new SDL_Event { type = (uint)SDL_EVENT_USER };
        SDL_PushEvent(&come);
    }

    /// <summary>Until the game or the player ends it. Where the system takes the window, the end comes within that call.</summary>
    public void Run(Action end)
    {
        SessionEnd.Listen(window, end);
        HeldWindow.Listen(ShowNext);
        clock.Restart();
        while (!App.IsQuitting)
        {
            SDL_Event e;
            if (isMinimised && !SDL_WaitEventTimeout(null, AwayMilliseconds)) App.StayAway();
            while (SDL_PollEvent(&e)) Handle(e);
            if (isMinimised)
            {
                clock.Restart();
                continue;
            }
            FollowFocus();
            ShowNext();
        }
        RememberPlace();
        SDL_HideWindow(window); // what is still to be done needs none
    }

    /// <summary>A frame, and the wait until the screen can show another one.</summary>
    void ShowNext()
    {
        if (isInFrame || App.IsQuitting) return; // the game may ask something within a frame, and the player move the window meanwhile
        isInFrame = true;
        double passed = clock.Elapsed.TotalSeconds;
        clock.Restart();
        // A scene begins with so much work that its first picture has a frame of its own. The last one stays meanwhile.
        bool isBeginning = isSceneNew;
        isSceneNew = false;
        Loop.Frame(passed, isBeginning ? null : surface.Draw);
        if (isBeginning) Loop.Postpone();
        FrameDone?.Invoke();
        // Where the driver doesn't wait for the screen, we do.
        double early = frameSeconds * 0.95 - clock.Elapsed.TotalSeconds;
        if (early > 0.001) SDL_DelayPrecise((ulong)(early * 1e9));
        isInFrame = false;
    }

    /// <summary>
    /// The next start finds the window as the player has left it. One that fills the screen keeps the size that it had before.
    /// </summary>
    void RememberPlace()
    {
        var state = SDL_GetWindowFlags(window) & Filling;
        keptState.Value = (int)state;
        if (state != 0) return;
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        (keptWidth.Value, keptHeight.Value) = (width, height);
    }

    static bool SwitchesFullScreen(in SDL_KeyboardEvent key) =>
        key.key == SDL_Keycode.SDLK_F11 || key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;

    void SwitchFullScreen() =>
        SDL_SetWindowFullscreen(window, (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    void Handle(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EVENT_QUIT:
                App.Quit(isOrdered);
                break;
            case SDL_EVENT_WINDOW_MINIMIZED or SDL_EVENT_WINDOW_HIDDEN when !isMinimised:
                isMinimised = true;
                Pointer.Cancel();
                App.Pause(true);
                break;
            case SDL_EVENT_WINDOW_RESTORED or SDL_EVENT_WINDOW_SHOWN when isMinimised:
                isMinimised = false;
                App.Pause(false);
                break;
            case SDL_EVENT_NOTIFICATION_ACTION_INVOKED or SDL_EVENT_USER:
                if (isMinimised) SDL_RestoreWindow(window);
                SDL_RaiseWindow(window);
                break;
            case SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                MeasureRate();
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED:
                App.Focus(true);
                break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                App.Focus(false);
                break;
            case SDL_EVENT_MOUSE_MOTION:
                Pointer.Move(Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN:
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
                Keyboard.Down(Keys.Of(e.key.key));
                break;
            case SDL_EVENT_KEY_UP:
                Keyboard.Up(Keys.Of(e.key.key));
                break;
            case SDL_EVENT_TEXT_INPUT:
                Keyboard.Type(e.text.GetText() ?? "");
                break;
            case SDL_EVENT_TEXT_EDITING:
                Keyboard.Compose(e.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>And not on a pad beside the keyboard.</summary>
    static bool IsOnScreen(in SDL_TouchFingerEvent finger) =>
        SDL_GetTouchDeviceType(finger.touchID) == SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT;

    Vector2 Pixel(float x, float y) => new Vector2(x, y) * SDL_GetWindowPixelDensity(window);

    static PointerButton Button(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_RIGHT => PointerButton.Secondary,
        SDLButton.SDL_BUTTON_MIDDLE => PointerButton.Middle,
        _ => PointerButton.Primary,
    };

    /// <summary>Input methods only get in the way while no text field has the focus. They show their choices beside the caret.</summary>
    void FollowFocus()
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

    public void Dispose()
    {
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
