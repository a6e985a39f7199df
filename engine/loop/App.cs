using System.Reflection;

namespace Zephra.Engine;

/// <summary>
/// The program as a whole, and what it needs from the operating system. The program is paused while its window is minimised, and also just
/// before it ends. A reset of the world removes all listeners.
/// </summary>
public static class App
{
    /// <summary>The shortest time without any input that counts as an absence.</summary>
    const double MinAbsenceSeconds = 20;

    static readonly AssemblyName program = (Assembly.GetEntryAssembly() ?? typeof(App).Assembly).GetName();

    static double lastInputAt = Clock.WithSleep;

    /// <summary>Raised with true when the program is paused, and with false when it's resumed.</summary>
    public static event Action<bool>? Paused;
    public static event Action<bool>? Focused;
    public static event Action? Quitting;

    /// <summary>
    /// Raised when the player comes back to this computer: they press a key or move the pointer again after some time, which is given in
    /// seconds. The time for which the computer slept counts, too.
    /// </summary>
    public static event Action<double>? CameBack;

    /// <summary>Raised before the program ends, unless the end is forced. If a listener returns false, the program goes on.</summary>
    public static event Func<bool>? MayQuit;

    /// <summary>Raised about once a second while the window is minimised and no frames run.</summary>
    public static event Action? WhileMinimised;

    /// <summary>Whether the program is paused: its window is minimised, or the program is about to end.</summary>
    public static bool IsPaused { get; private set; }

    /// <summary>Whether the player may have left this computer: there was no input for some time.</summary>
    public static bool IsAway => Clock.WithSleep - lastInputAt > MinAbsenceSeconds;

    /// <summary>Whether the window has the keyboard focus.</summary>
    public static bool IsFocused { get; private set; } = true;

    /// <summary>Whether the program is ending: the window ends its loop after this frame.</summary>
    public static bool IsQuitting { get; private set; }

    public static string Version => program.Version?.ToString(3) ?? "0.0.0";

    /// <summary>
    /// The player's language and region, such as "de-DE", as the operating system tells them. Set at the program's start.
    /// </summary>
    public static string Locale { get; set; } = "en-US";

    /// <summary>The link that the program was given as an argument, or empty. Set at the program's start.</summary>
    public static string Link { get; set; } = "";

    /// <summary>Opens a web page in the player's browser. Set at the program's start.</summary>
    public static Action<string> Browse { get; set; } = _ => { };

    /// <summary>Called with the address of a web page if no browser could open it. Set by the game.</summary>
    public static Action<string> BrowseFailed { get; set; } = _ => { };

    /// <summary>Shows a notification on the desktop. Returns false if the desktop doesn't accept it. Set at the program's start.</summary>
    public static Func<Notification, bool> Notify { get; set; } = _ => false;

    /// <summary>
    /// Asks the player in a dialog of the operating system, and waits for the answer. The texts are the title, the question, the button for
    /// yes and the button for no, which can be null. Returns false also if no dialog can be shown. Set at the program's start.
    /// </summary>
    public static Func<string, string, string, string?, bool> Ask { get; set; } = (_, _, _, _) => false;

    /// <summary>
    /// Vibrates the player's gamepad or mouse, with a strength from 0 to 1 and for a number of milliseconds. Returns false if nothing can
    /// vibrate. Set at the program's start.
    /// </summary>
    public static Func<float, int, bool> Vibrate { get; set; } = (_, _) => false;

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
        Focused.Call(focused);
    }

    /// <summary>Called for every event of the pointer and the keyboard.</summary>
    internal static void NoteInput()
    {
        var (wasAway, absence) = (IsAway, Clock.WithSleep - lastInputAt);
        lastInputAt = Clock.WithSleep;
        if (!wasAway) return;
        TimeZoneInfo.ClearCachedData(); // .NET reads the zone only once, and the player may have travelled
        CameBack.Call(absence);
    }

    /// <summary>Called by the window about once a second while it's minimised.</summary>
    public static void TickWhileMinimised() => WhileMinimised.Call();

    public static void Quit() => Quit(isForced: false);

    /// <summary>
    /// Ends the program. If the end is forced, by the system or because the game can't go on, listeners to <see cref="MayQuit"/> aren't
    /// asked.
    /// </summary>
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
        IsPaused = false;
        IsFocused = true;
        IsQuitting = false;
        lastInputAt = Clock.WithSleep;
        (Paused, Focused, Quitting, CameBack, MayQuit, WhileMinimised) = (null, null, null, null, null, null);
    }
}
