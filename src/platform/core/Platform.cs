using System.Globalization;
using System.Reflection;

namespace Zephra;

/// <summary>Sets up the services that the game is built on, and raises events about the program for the rest of the game.</summary>
public static partial class Platform
{
    static readonly Delegate[] steps =
        [PreventInvalidCalendarException, InitConsentAsync, InvokeInitBass, Module.InitAsync, Profile.Init,
            InvokeOnCompleteInitializeAsync];

    static readonly PerRun<bool> isInitialized = new();

    static Platform() => World.WasReset += () =>
    {
        InitBAAS = null;
        OnCompleteInitialize = null;
        OnEnterFromApplicationPause = null;
        OnChangeConsentAgree = null;
        OnShowPushPermission = null;
        ATTAgree = null;
    };

    /// <summary>Raised when the player has answered the consent questions. From now on, code may talk to outside services.</summary>
    public static event Action? InitBAAS;

    /// <summary>Raised when everything is set up. The start waits for each returned task, but at most a few seconds.</summary>
    public static event Func<Action<float>, Task>? OnCompleteInitialize;

    /// <summary>
    /// Raised when the player comes back to the game, unless the game itself had opened a page or a dialog outside of its window.
    /// </summary>
    public static event Action? OnEnterFromApplicationPause;

    public static bool IsInitialized { get => isInitialized.Value; set => isInitialized.Value = value; }

    /// <summary>Sets up the services, once the player has answered the consent questions. The progress goes from 0 to 1.</summary>
    public static async Task InitAsync(Action<float>? progress = null)
    {
        await AsyncUtility.RunActions("InitAsync", steps, progress);
        IsInitialized = true;
    }

    /// <summary>Sets the invariant culture, as the calendars of some countries can't represent every date.</summary>
    static void PreventInvalidCalendarException() =>
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

    static void InvokeInitBass() => InitBAAS.Call();

    static Task InvokeOnCompleteInitializeAsync(Action<float> progress) => AsyncUtility.RunActions("InvokeOnCompleteInitializeAsync",
        [.. Delegate.EnumerateInvocationList(OnCompleteInitialize)], progress);

    public static void InvokeOnEnterFromApplicationPause() => OnEnterFromApplicationPause.Call();

    public static void SafeCallback<T>(Action<T>? func, T param) => func?.Invoke(param);

    /// <summary>
    /// Calls the method with the given name on all components that have one. Passes the parameter if the method takes one.
    /// </summary>
    public static void BroadcastMessage(string msg, object? param = null)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var component in World.All<Component>().ToArray())
            if (component.GetType().GetMethod(msg, own) is { } method)
                Guard.Try(() => method.Invoke(component, method.GetParameters().Length > 0 ? [param] : null), $"{component}'s {msg}");
    }

    public static bool SystemAlert(string title, string message, string positiveButton, string? negativeButton = null) =>
        NativeInterface.SystemAlert(title, message, positiveButton, negativeButton);

    /// <summary>Opens a page in the player's browser.</summary>
    public static void Browse(string name, string address)
    {
        SetRecoverPoint(name);
        App.Browse(address);
    }

    /// <summary>Copies the address, and asks the player to paste it into a browser.</summary>
    internal static void OfferAddress(string address)
    {
        Keyboard.WriteClipboard(address);
        const float y = -82; // covers the text of the sign-in, which says that a browser has opened
        MessageBoxAnim.Show("No browser has opened.\nPaste the copied address into one!", 5000, y);
    }

    /// <summary>
    /// Called before the game opens something outside of its window, so that coming back from there doesn't count as a return to the game.
    /// </summary>
    public static void SetRecoverPoint(string name) => PlatformContext.recoverPoint = name;
}
