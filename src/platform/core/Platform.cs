using System.Globalization;

namespace Zephra;

/// What the game stands on: sets it up at the start and tells the rest of the game what happens around it.
public static partial class Platform
{
    static readonly Delegate[] steps =
        [PreventInvalidCalendarException, InitConsentAsync, InvokeInitBAAS, Module.InitAsync, Profile.Init,
            InvokeOnCompleteInitializeAsync];

    static readonly PerWorld<bool> isInitialized = new();

    /// The player has given his answers, so parts that talk to a service may begin now.
    public static event Action? InitBAAS;

    /// Everything is set up. The game waits for what is awaited here, though not for long.
    public static event Func<Action<float>, Task>? OnCompleteInitialize;

    /// The player is back from somewhere else, not just from a page that the game had opened.
    public static event Action? OnEnterFromApplicationPause;

    public static bool IsInitialized { get => isInitialized.Value; private set => isInitialized.Value = value; }

    /// Once, when the player has given his answers. The progress goes from 0 to 1.
    public static async Task InitAsync(Action<float>? progress = null)
    {
        await AsyncUtility.RunActions("InitAsync", steps, progress);
        IsInitialized = true;
    }

    /// Some countries' calendars can't write every date.
    static void PreventInvalidCalendarException() =>
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

    static void InvokeInitBAAS() => InitBAAS.Call();

    static Task InvokeOnCompleteInitializeAsync(Action<float> progress) => AsyncUtility.RunActions("InvokeOnCompleteInitializeAsync",
        [.. Delegate.EnumerateInvocationList(OnCompleteInitialize)], progress);

    internal static void InvokeOnEnterFromApplicationPause() => OnEnterFromApplicationPause.Call();

    /// Shows a page in the player's browser.
    public static void Browse(string name, string address)
    {
        SetRecoverPoint(name);
        App.Browse(address);
    }

    /// The player can still bring the page to a browser himself.
    internal static void OfferAddress(string address)
    {
        Keyboard.WriteClipboard(address);
        const float overWords = -82; // of the sign-in, which say that one has
        MessageBoxAnim.Show("No browser has opened.\nPaste the copied address into one!", 5000, overWords);
    }

    /// The game is about to open something outside of its window: coming back from there isn't a return to the game.
    internal static void SetRecoverPoint(string name) => PlatformContext.recoverPoint = name;
}
