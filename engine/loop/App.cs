using System.Reflection;

namespace Zephra.Engine;

/// <summary>
/// State and events of the program as a whole, and functions of the operating system. Minimising the window pauses the program, restoring
/// it resumes it. Closing it pauses the program, then quits. <see cref="World.Reset"/> removes all listeners.
/// </summary>
public static class App
{
    /// <summary>For this many seconds after the window got the focus, a click counts as the one that brought it back.</summary>
    const double ComingBack = 0.1;

    static double focusedAt = double.NegativeInfinity;

    static readonly AssemblyName program = (Assembly.GetEntryAssembly() ?? typeof(App).Assembly).GetName();

    /// <summary>Whether the window is minimised. Nothing can be seen then, and no frames run.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>Whether the window has the keyboard focus.</summary>
    public static bool IsFocused { get; private set; } = true;

    /// <summary>
    /// Whether a click now probably only brings the window back to the front: the player has hardly seen what he clicks at. Some systems
    /// report the focus after such a click, some before.
    /// </summary>
    public static bool IsComingBack => !IsFocused || Clock.SinceStart - focusedAt < ComingBack;

    /// <summary>Raised with true when the window is minimised or closed, with false when it's restored.</summary>
    public static event Action<bool>? Paused;
    public static event Action<bool>? Focused;
    public static event Action? Quitting;

    /// <summary>Asked before the program closes. A single "false" keeps it open.</summary>
    public static event Func<bool>? MayQuit;

    /// <summary>Raised every second or so while the window is minimised and no frames run.</summary>
    public static event Action? WhileAway;

    /// <summary>Whether the program is closing: the window ends its loop after this frame.</summary>
    public static bool IsQuitting { get; private set; }

    public static string Version => program.Version?.ToString(3) ?? "0.0.0";

    /// <summary>The player's language and region in the operating system, such as "de-DE". Set by the desktop program.</summary>
    public static string Locale { get; set; } = "en-US";

    /// <summary>The link that has started the program, or an empty text. Set by the desktop program.</summary>
    public static string Link { get; set; } = "";

    /// <summary>Opens a web page in the player's browser. Set by the desktop program.</summary>
    public static Action<string> Browse { get; set; } = static _ => { };

    /// <summary>Called with the address of a page that no browser has opened. Set by the game.</summary>
    public static Action<string> BrowseFailed { get; set; } = static _ => { };

    /// <summary>
    /// Shows a notification on the desktop, outside of the window. Returns false if the desktop can't show it. Set by the desktop program.
    /// </summary>
    public static Func<Notification, bool> Notify { get; set; } = static _ => false;

    /// <summary>
    /// Asks the player in a message box outside of the window, and waits for his answer. Takes a title, the question, the text for yes and,
    /// if there's a choice, the text for no. Returns false also if no box can be shown. Set by the desktop program.
    /// </summary>
    public static Func<string, string, string, string?, bool> Ask { get; set; } = static (_, _, _, _) => false;

    /// <summary>
    /// Lets the gamepad or mouse in the player's hands vibrate. Takes the strength, from 0 to 1, and the duration in milliseconds. Returns
    /// false if nothing can vibrate. Set by the desktop program.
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

    /// <summary>Called by the window from time to time while it's minimised.</summary>
    public static void StayAway() => WhileAway.Call();

    public static void Quit() => Quit(isOrdered: false);

    /// <summary>
    /// Closes the program. If isOrdered is set, <see cref="MayQuit"/> isn't asked: the system ends the program, or the game can't go on.
    /// </summary>
    public static void Quit(bool isOrdered)
    {
        if (IsQuitting || !isOrdered && !MayAllQuit()) return;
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
