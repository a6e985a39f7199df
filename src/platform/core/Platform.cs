using System.Globalization;
using System.Reflection;

namespace Zephra;

/// <summary>What the game stands on: sets it up at the start and tells the rest of the game what happens around it.</summary>
public static partial class Platform
{
    static readonly Delegate[] steps =
        [PreventInvalidCalendarException, InitConsentAsync, InvokeInitBass, Module.InitAsync, Profile.Init,
            InvokeOnCompleteInitializeAsync];

    static readonly PerWorld<bool> isInitialized = new();

    static Platform() => World.Emptied += static () =>
        (InitBAAS, OnCompleteInitialize, OnEnterFromApplicationPause, OnChangeConsentAgree, OnShowPushPermission, ATTAgree) =
            (null, null, null, null, null, null);

    /// <summary>The player has given his answers, so parts that talk to a service may begin now.</summary>
    public static event Action? InitBAAS;

    /// <summary>Everything is set up. The game waits for what is awaited here, though not for long.</summary>
    public static event Func<Action<float>, Task>? OnCompleteInitialize;

    /// <summary>The player is back from somewhere else, not just from a page that the game had opened.</summary>
    public static event Action? OnEnterFromApplicationPause;

    public static bool IsInitialized { get => isInitialized.Value; set => isInitialized.Value = value; }

    /// <summary>Once, when the player has given his answers. The progress goes from 0 to 1.</summary>
    public static async Task InitAsync(Action<float>? progress = null)
    {
        await AsyncUtility.RunActions("InitAsync", steps, progress);
        IsInitialized = true;
    }

    /// <summary>Some countries' calendars can't write every date.</summary>
    static void PreventInvalidCalendarException() =>
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;

    static void InvokeInitBass() => InitBAAS.Call();

    static Task InvokeOnCompleteInitializeAsync(Action<float> progress) => AsyncUtility.RunActions("InvokeOnCompleteInitializeAsync",
        [.. Delegate.EnumerateInvocationList(OnCompleteInitialize)], progress);

    public static void InvokeOnEnterFromApplicationPause() => OnEnterFromApplicationPause.Call();

    public static void SafeCallback<T>(Action<T>? func, T param) => func?.Invoke(param);

    /// <summary>Calls the method of that name in all components that have one. It takes the value, or nothing.</summary>
    public static void BroadcastMessage(string msg, object? param = null)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var component in World.All<Component>().ToArray())
            if (component.GetType().GetMethod(msg, own) is { } method)
                Guard.Try(() => method.Invoke(component, method.GetParameters().Length > 0 ? [param] : null), $"{component}'s {msg}");
    }

    public static bool SystemAlert(string title, string message, string positiveButton, string? negativeButton = null) =>
        NativeInterface.SystemAlert(title, message, positiveButton, negativeButton);

    /// <summary>Shows a page in the player's browser.</summary>
    public static void Browse(string name, string address)
    {
        SetRecoverPoint(name);
        App.Browse(address);
    }

    /// <summary>The player can still bring the page to a browser himself.</summary>
    internal static void OfferAddress(string address)
    {
        Keyboard.WriteClipboard(address);
        const float overWords = -82; // of the sign-in, which say that one has
        MessageBoxAnim.Show("No browser has opened.\nPaste the copied address into one!", 5000, overWords);
    }

    /// <summary>The game is about to open something outside of its window: coming back from there isn't a return to the game.</summary>
    public static void SetRecoverPoint(string name) => PlatformContext.recoverPoint = name;
}
