using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// The makers' line to the player: they hear of him, and their messages reach him at once. It opens some frames after he has given his
/// answers; what needs it earlier waits here, and is dropped where this build of the game has no such line.
/// </summary>
public static class FirebaseInitializer
{
    const int FramesUntilStart = 5, PartLength = 64;

    /// <summary>The analysts hear once a day where messages reach the player.</summary>
    static readonly Kept<bool> isTokenSent = new("firebase_devicetoken_senddate") { StaysHere = true, Of = Period.Day };

    static readonly PerWorld<bool> isFinished = new(), isListening = new();
    static readonly PerWorld<Action?> setUserPropertyAfterInit = new(), onFinishInitialize = new();

    static FirebaseInitializer() => World.Emptied += static () => (OnTokenReceived, OnMessageReceived) = (null, null);

    /// <summary>Told where messages reach the player.</summary>
    public static event Action<string>? OnTokenReceived;

    public static event Action<FirebaseMessageArgs>? OnMessageReceived;

    /// <summary>It's known whether there's a line, and whether there is one.</summary>
    public static bool FinishedCheckFirebase => isFinished.Value;
    public static bool CheckAndFixedFirebase => FinishedCheckFirebase && ConfigManager.Get("events", "url", "") != "";

    /// <summary>With every start, before the player is asked anything.</summary>
    public static void BeforeSceneLoad()
    {
        Platform.InitBAAS += static () => TaskManager.DoNextFrame(Start, FramesUntilStart);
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

    /// <summary>To what is sent to everybody, and to this player.</summary>
    static void Listen()
    {
        if (isListening.Value) return;
        isListening.Value = true;
        foreach (string who in (string[])["everybody", Profile.VID])
            Database.Listen<Dictionary<string, JToken>>($"push/{who}", static sent =>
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

    /// <summary>All such properties are known before anything else that has waited.</summary>
    public static void SetUserPropertyWithInitSafety(string key, string value) =>
        WhenFinished(ref setUserPropertyAfterInit.Value, () => AnalyticsHelper.SetUserProperty(key, value, ANALYTICS_TYPE.FIREBASE));

    public static void InvokeWithInitSafety(Action action) => WhenFinished(ref onFinishInitialize.Value, action);

    static void WhenFinished(ref Action? waiting, Action action)
    {
        if (FinishedCheckFirebase) SafeInvoke(action);
        else waiting += () => SafeInvoke(action);
    }

    /// <summary>Only where there's a line.</summary>
    public static void SafeInvoke(Action? action)
    {
        if (CheckAndFixedFirebase) action?.Invoke();
    }
}
