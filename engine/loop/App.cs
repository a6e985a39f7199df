using System.Reflection;

namespace Zephra.Engine;

/// <summary>
/// What happens to the program as a whole. Minimising the window pauses, restoring it resumes; closing it pauses, then quits. Whoever
/// listens does so until the world ends.
/// </summary>
public static class App
{
    /// <summary>In seconds.</summary>
    const double ComingBack = 0.1;

    static double focusedAt = double.NegativeInfinity;

    static readonly AssemblyName program = (Assembly.GetEntryAssembly() ?? typeof(App).Assembly).GetName();

    /// <summary>Minimised, so that nothing can be seen and no frame runs.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>What the player types comes here, and not to another window.</summary>
    public static bool IsFocused { get; private set; } = true;

    /// <summary>
    /// What the player clicks now he has hardly looked at: the click is there to bring the window back. Some systems tell of the focus after
    /// it, some before.
    /// </summary>
    public static bool IsComingBack => !IsFocused || Clock.SinceStart - focusedAt < ComingBack;

    /// <summary>True: the player turned away. False: back again.</summary>
    public static event Action<bool>? Paused;
    public static event Action<bool>? Focused;
    public static event Action? Quitting;

    /// <summary>Asked before closing; one "no" keeps the program open.</summary>
    public static event Func<bool>? MayQuit;

    /// <summary>Every second or so while the player is away and no frames run.</summary>
    public static event Action? WhileAway;

    /// <summary>The window ends its loop after this frame.</summary>
    public static bool IsQuitting { get; private set; }

    public static string Version => program.Version?.ToString(3) ?? "0.0.0";

    /// <summary>The player's language and region, such as "de-DE", as the operating system says; the program sets it.</summary>
    public static string Locale { get; set; } = "en-US";

    /// <summary>What has started the program, where that was a link; the program sets it.</summary>
    public static string Link { get; set; } = "";

    /// <summary>Shows a web page in the player's browser; the program says how.</summary>
    public static Action<string> Browse { get; set; } = static _ => { };

    /// <summary>For a page that no browser has taken; the game says what becomes of it.</summary>
    public static Action<string> BrowseFailed { get; set; } = static _ => { };

    /// <summary>
    /// Shows something on the desktop, outside of the window; the program says how. False where the desktop doesn't take it.
    /// </summary>
    public static Func<Notification, bool> Notify { get; set; } = static _ => false;

    /// <summary>
    /// Asks something outside of the window and waits for the answer: a title, the question, what means yes and what means no, if there's a
    /// choice. The program says how. False also where nothing can be asked.
    /// </summary>
    public static Func<string, string, string, string?, bool> Ask { get; set; } = static (_, _, _, _) => false;

    /// <summary>
    /// Lets what the player holds shake, so strongly from 0 to 1 and for so many milliseconds; the program says how. False where nothing
    /// can.
    /// </summary>
    public static Func<float, int, bool> Vibrate { get; set; } = static (_, _) => false;

    public static void Pause(bool paused)
    {
        IsPaused = paused;
        Sound.Hold();
        Paused.Call(paused);
        if (paused) Preferences.Flush();
    }

    public static void Focus(bool focused)
    {
        IsFocused = focused;
        if (focused) focusedAt = Clock.SinceStart;
        Focused.Call(focused);
    }

    /// <summary>The window calls it while it's minimised.</summary>
    public static void StayAway() => WhileAway.Call();

    public static void Quit() => Quit(isForced: false);

    /// <summary>With isForced nothing can prevent it: the system ends the program, or the game can't go on.</summary>
    public static void Quit(bool isForced)
    {
        if (IsQuitting || !isForced && !MayAllQuit()) return;
        IsQuitting = true;
        if (!IsPaused) Pause(true);
        Quitting.Call();
        Preferences.Flush();
    }

    static bool MayAllQuit()
    {
        bool mayQuit = true;
        foreach (var asked in Delegate.EnumerateInvocationList(MayQuit)) Guard.Try(asked, ask => mayQuit &= ask());
        return mayQuit;
    }

    internal static void Reset()
    {
        (IsPaused, IsFocused, IsQuitting, focusedAt) = (false, true, false, double.NegativeInfinity);
        (Paused, Focused, Quitting, MayQuit, WhileAway) = (null, null, null, null, null);
    }
}
