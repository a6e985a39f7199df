using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using Zephra.Engine;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Zephra.Desktop;

/// <summary>The game's window. It runs one frame per refresh of the screen, and reports when it's minimised or loses the focus.</summary>
sealed unsafe class Window : IDisposable
{
    const int MinHeight = 480;
    const float UsualRate = 60;

    /// <summary>The part of the C library's locale that defines how text is encoded, LC_CTYPE.</summary>
    const int CharacterType = 0;

    /// <summary>The smallest aspect ratio, width divided by height. In a narrower window, the edge of the sky would be visible.</summary>
    const float MinShape = 0.5f;

    /// <summary>
    /// The greatest aspect ratio. No window reaches it, but without a limit some window managers open the window as small as possible.
    /// </summary>
    const float MaxShape = 100;

    /// <summary>
    /// The time limit for beginning new work in a frame. It's only a fifth of a frame at 60 Hz, as work that begins just before the limit
    /// may take another 10 ms.
    /// </summary>
    const double FrameBudgetSeconds = 0.003;

    /// <summary>The longest time that a minimised game waits for an event.</summary>
    const int MinimisedWaitMilliseconds = 1000;

    static volatile bool isForced;

    readonly SDL_Window* window;
    readonly Surface surface;
    readonly WindowPlace place;
    readonly WindowInput input;

    /// <summary>Measures the time since the beginning of the last frame.</summary>
    readonly Stopwatch clock = new();

    bool isMinimised, isInFrame, isSceneNew;
    double frameSeconds;

    /// <summary>Raised after each frame.</summary>
    public static event Action? FrameDone;

    /// <summary>
    /// Opens the window. Returns null, and the reason in error, if that fails. Shape is the aspect ratio for the first start, width divided
    /// by height.
    /// </summary>
    public static Window? Open(string title, float shape, out string error)
    {
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "1"u8);
        // Reports the click that brings the window to the front: text fields need it, as usual on Windows and Linux. WindowInput ignores
        // it elsewhere.
        if (!OperatingSystem.IsMacOS()) SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // With XInput2, SDL gets each click twice. If the window manager delays one of them, a quick click would count as two.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8); // text fields show what an input method composes
        error = "";
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            error = $"No display was found: {SDL_GetError()}";
            return null;
        }
        var (width, height) = WindowPlace.SizeFor(shape);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN | WindowPlace.KeptState;
        if (Surface.Open(title, width, height, flags) is { } surface) return new Window(surface);
        error = $"No window could be opened: {SDL_GetError()}";
        SDL_Quit();
        return null;
    }

    Window(Surface surface)
    {
        this.surface = surface;
        window = surface.Window;
        place = new(window);
        input = new(window);
        surface.Fit();
        Sprites.Immediate = false;
        Loop.FrameBudget = FrameBudgetSeconds;
        FrameDone += ShowIcon;
        MeasureRate();
        SDL_SetWindowAspectRatio(window, MinShape, MaxShape);
        SDL_SetWindowMinimumSize(window, WindowPlace.Width(MinHeight, Canvas.Width / Canvas.Height), MinHeight);
        Keyboard.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Keyboard.WriteClipboard = text => SDL_SetClipboardText(text);
        Keyboard.ResetInputMethod = input.ResetInputMethod;
        // A program begins with the locale "C". With it, libX11 hangs when it reads a composition such as "kねこ". The locale is only set
        // now, as some tools can't read the name of a window that was opened with "C.UTF-8".
        if (OperatingSystem.IsLinux()) setlocale(CharacterType, "");
        App.Browse = OperatingSystem.IsLinux() ? LinuxBrowser.Show : address =>
        {
            if (SDL_OpenURL(address)) return;
            Log.Warning($"{address} can't be shown: {SDL_GetError()}");
            App.BrowseFailed(address);
        };
        App.Vibrate = Haptics.Vibrate;
        App.Notify = DesktopNotification.Show;
        App.Ask = MessageBox.Ask;
    }

    /// <summary>Shows the window together with its first picture, so that it's never black.</summary>
    public void Show()
    {
        Loop.Frame(0); // the scene begins with the next frame
        Loop.Frame(0, surface.Draw);
        SDL_ShowWindow(window);
        surface.Draw(); // some systems don't keep what was drawn while the window was hidden
        Scenes.Loaded += _ => isSceneNew = true;
        FrameDone.Call();
    }

    /// <summary>Shows the icon after the first frame, as it can wait.</summary>
    void ShowIcon()
    {
        FrameDone -= ShowIcon;
        Icon.Show(window);
    }

    /// <summary>Reads the refresh rate of the screen that the window is on.</summary>
    void MeasureRate()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        frameSeconds = 1 / (mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : UsualRate);
    }

    /// <summary>
    /// Closes the game when the system ends the program. With `force`, nobody is asked about unsaved work. Can be called from any thread,
    /// and works for a minimised window, which runs no frames.
    /// </summary>
    public static void Close(bool force)
    {
        isForced = force;
        var quit = new SDL_Event { type = (uint)SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    /// <summary>Brings the window to the front. Can be called from any thread.</summary>
    public static void AskToCome()
    {
        var come = new SDL_Event { type = (uint)SDL_EVENT_USER };
        SDL_PushEvent(&come);
    }

    /// <summary>Runs the game until it quits. Calls `end` if the desktop session ends before that.</summary>
    public void Run(Action end)
    {
        SessionEnd.Listen(window, end);
        HeldWindow.Listen(ShowNext);
        clock.Restart();
        while (!App.IsQuitting)
        {
            SDL_Event e;
            if (isMinimised && !SDL_WaitEventTimeout(null, MinimisedWaitMilliseconds)) App.TickWhileMinimised();
            while (SDL_PollEvent(&e)) Handle(e);
            if (isMinimised)
            {
                clock.Restart();
                continue;
            }
            place.Follow();
            ShowNext();
            input.FollowFocus();
        }
        place.Save();
        SDL_HideWindow(window); // the remaining work needs no window
    }

    /// <summary>Runs a frame, and waits until the screen can show the next one.</summary>
    void ShowNext()
    {
        // A frame can open a dialog, and the player can move the window behind it: that mustn't begin another frame.
        if (isInFrame || App.IsQuitting) return;
        isInFrame = true;
        double passed = clock.Elapsed.TotalSeconds;
        clock.Restart();
        // The first frame of a scene has a lot to do, so its picture is drawn in the next frame. The old picture stays on the screen
        // meanwhile.
        bool isBeginning = isSceneNew;
        isSceneNew = false;
        Loop.Frame(passed, isBeginning ? null : surface.Draw);
        if (isBeginning) Loop.PostponeContinuations();
        FrameDone.Call();
        // Some drivers don't wait for the screen, so the game does.
        double early = frameSeconds * 0.95 - clock.Elapsed.TotalSeconds;
        if (early > 0.001) SDL_DelayPrecise((ulong)(early * 1e9));
        isInFrame = false;
    }

    void Handle(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EVENT_QUIT:
                App.Quit(isForced);
                break;
            case SDL_EVENT_WINDOW_MINIMIZED or SDL_EVENT_WINDOW_HIDDEN when !isMinimised:
                isMinimised = true;
                input.LetGo();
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
                input.FocusedAt = e.common.timestamp;
                App.Focus(true);
                break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                input.LetGo();
                App.Focus(false);
                break;
            case SDL_EVENT_WINDOW_MOVED or SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                surface.Fit();
                input.FindPointer();
                break;
            default:
                input.Handle(e);
                break;
        }
    }

    public void Dispose()
    {
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    [DllImport("libc")] static extern nint setlocale(int category, string locale);
}
