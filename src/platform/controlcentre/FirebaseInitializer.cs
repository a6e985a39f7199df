using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// Sets up push messages and analytics, some frames after the player has answered the consent questions. Actions that need them wait here
/// until then. If this build of the game has no analytics service, these actions are never called.
/// </summary>
public static class FirebaseInitializer
{
    const int FramesUntilStart = 5, PartLength = 64;

    /// <summary>Whether the device token for push messages was logged today.</summary>
    static readonly Kept<bool> isTokenSent = new("firebase_devicetoken_senddate") { StaysHere = true, Of = Period.Day };

    static readonly PerRun<bool> isFinished = new(), isListening = new();
    static readonly PerRun<Action?> setUserPropertyAfterInit = new(), onFinishInitialize = new();

    static FirebaseInitializer() => World.WasReset += () => (OnTokenReceived, OnMessageReceived) = (null, null);

    /// <summary>Raised with the device token, the id to which push messages are sent.</summary>
    public static event Action<string>? OnTokenReceived;

    public static event Action<FirebaseMessageArgs>? OnMessageReceived;

    /// <summary>Whether the setup is over, successful or not.</summary>
    public static bool FinishedCheckFirebase => isFinished.Value;
    public static bool CheckAndFixedFirebase => FinishedCheckFirebase && ConfigManager.Get("events", "url", "") != "";

    /// <summary>Called at every start, before the consent questions.</summary>
    public static void BeforeSceneLoad()
    {
        Platform.InitBAAS += () => TaskManager.DoNextFrame(Start, FramesUntilStart);
        Platform.OnShowPushPermission += Listen;
    }

    static void Start()
    {
        isFinished.Value = true;
        if (Platform.AutoPushPermission) Listen();
        Guard.Try(SendDeviceTokenDaily);
        setUserPropertyAfterInit.Value.Call();
        onFinishInitialize.Value.Call();
        setUserPropertyAfterInit.Value = onFinishInitialize.Value = null;
    }

    /// <summary>Listens to messages to everybody and to this player.</summary>
    static void Listen()
    {
        if (isListening.Value) return;
        isListening.Value = true;
        foreach (string who in (string[])["everybody", Profile.VID])
            Database.Listen<Dictionary<string, JToken>>($"push/{who}", sent =>
            {
                foreach (var (_, row) in sent ?? []) OnFIRMessageReceived(row);
            });
    }

    static void OnFIRMessageReceived(JToken row)
    {
        if (Json.Compact.TryRead($"{row}", out Dictionary<string, string>? data, out string error))
            OnMessageReceived.Call(new(data.GetValueOrDefault("title") ?? "", data.GetValueOrDefault("desc") ?? "", data));
        else Debugger.Warning($"FirebaseInitializer.OnFIRMessageReceived {error}");
    }

    static void SendDeviceTokenDaily()
    {
        if (isTokenSent.Value) return;
        string[] parts = [.. AnalyticsHelper.SplitStrByPartLen(Profile.VID, PartLength)];
        isTokenSent.Value = AnalyticsHelper.LogEvent("devicetoken", ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE, parts);
        OnTokenReceived.Call(Profile.VID);
    }

    /// <summary>Sets a property of the player in analytics once the setup is over, and before any other waiting action is called.</summary>
    public static void SetUserPropertyWithInitSafety(string key, string value) =>
        WhenFinished(ref setUserPropertyAfterInit.Value, () => AnalyticsHelper.SetUserProperty(key, value, ANALYTICS_TYPE.FIREBASE));

    public static void InvokeWithInitSafety(Action action) => WhenFinished(ref onFinishInitialize.Value, action);

    static void WhenFinished(ref Action? waiting, Action action)
    {
        if (FinishedCheckFirebase) SafeInvoke(action);
        else waiting += () => SafeInvoke(action);
    }

    /// <summary>Calls the action if the setup is over and this build has an analytics service.</summary>
    public static void SafeInvoke(Action? action)
    {
        if (CheckAndFixedFirebase) action?.Invoke();
    }
}
