using System.Diagnostics;
using SDL;
using Zephra.Engine;
using static SDL.SDL3;
using static SDL.SDL_EventType;

namespace Zephra.Desktop;

/// <summary>
/// The game's window: runs a frame for every picture that the screen shows, and tells when the player looks away.
/// </summary>
sealed unsafe class Window : IDisposable
{
    const int SmallestHeight = 480;
    const float UsualRate = 60;

    /// <summary>In a narrower window, the sky would end within it.</summary>
    const float NarrowestShape = 0.5f;

    /// <summary>No window gets there. But without a limit, some window managers open this one as small as it can be.</summary>
    const float WidestShape = 100;

    /// <summary>In seconds: a fifth of a frame, since what begins within it may take three times as long.</summary>
    const double LongWork = 0.003;

    /// <summary>How often the game looks up while it's minimised.</summary>
    const int AwayMilliseconds = 1000;

    readonly SDL_Window* window;
    readonly Surface surface;
    readonly WindowPlace place;
    readonly WindowInput input;

    /// <summary>Since the last frame began.</summary>
    readonly Stopwatch clock = new();

    bool isMinimised, isInFrame, isSceneNew;
    double frameSeconds;
    static volatile bool isOrdered;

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
        var (width, height) = WindowPlace.SizeFor(shape);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN | WindowPlace.KeptState;
        if (Surface.Open(title, width, height, flags) is { } surface) return new Window(surface);
        error = $"no window: {SDL_GetError()}";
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
        Loop.LongWork = LongWork;
        FrameDone += ShowIcon;
        MeasureRate();
        SDL_SetWindowAspectRatio(window, NarrowestShape, WidestShape);
        SDL_SetWindowMinimumSize(window, WindowPlace.Width(SmallestHeight, Canvas.Width / Canvas.Height), SmallestHeight);
        Keyboard.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Keyboard.WriteClipboard = text => SDL_SetClipboardText(text);
        App.Browse = OperatingSystem.IsLinux() ? LinuxBrowser.Show : static address =>
        {
            if (SDL_OpenURL(address)) return;
            Log.Warning($"{address} can't be shown: {SDL_GetError()}");
            App.BrowseFailed(address);
        };
        App.Vibrate = Haptics.Vibrate;
        App.Notify = DesktopNotification.Show;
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

    /// <summary>A frame for every picture that the screen can show.</summary>
    void MeasureRate()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        frameSeconds = 1 / (mode != null && mode->refresh_rate > 0 ? mode->refresh_rate : UsualRate);
    }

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
            place.Follow();
            input.FollowFocus();
            ShowNext();
        }
        place.Keep();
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

    void Handle(in SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EVENT_QUIT:
                App.Quit(isOrdered);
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
}
