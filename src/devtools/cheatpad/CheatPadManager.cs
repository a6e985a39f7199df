using System.Reflection;

namespace Zephra;

/// <summary>
/// The developers' pad, for the rest of the game. Nobody else ever has one; what is added to it then costs an entry in a list.
/// </summary>
public static class CheatPadManager
{
    static readonly PerWorld<List<CheatInfo>> allCheats = new(static () => []);
    static readonly PerWorld<List<CheatPadView>> allViews = new(static () => []);
    static readonly PerWorld<CheatPadInitializer> initializer = new(static () => CheatPadInitializer.Default);
    static readonly PerWorld<bool> isGestureOff = new();
    static readonly PerWorld<Action<CheatPadObject>?> onCreateCheatPadObject = new();
    static CheatPadObject? pad;

    static List<CheatInfo> cheats => allCheats.Value;
    static List<CheatPadView> views => allViews.Value;

    /// <summary>The pad covers the game. The board asks in every frame.</summary>
    public static bool IsActive { get; internal set; }

    internal static IReadOnlyList<CheatPadView> Views => views;

    /// <summary>Another one counts from the pad's next opening on.</summary>
    public static CheatPadInitializer Initializer { get => initializer.Value; set => initializer.Value = value; }

    internal static bool IsGestureOn => !isGestureOff.Value;

    /// <summary>Whether the pad comes when the right mouse button is held. The semicolon key always calls it.</summary>
    public static void ActivateGestureDetector(bool activate) => isGestureOff.Value = !activate;

    /// <summary>From now on, a player who turns out to be a developer gets his pad.</summary>
    public static void Register()
    {
        Profile.OnCompleteSetUserLv += Create;
        Create();
    }

    static void Create()
    {
        if (!CheatManager.IsCheat) return;
        ConsoleLogger.Activate();
        if (pad is { IsDestroyed: false }) return;
        pad = new();
        AddCheatButtons("Tools", ("Inspect the scene", SceneInspector.Open), ("Inspect what is kept", KeptInspector.Open),
            ("Inspect the player's record", static () => ObjectInspector.Open(Root.Data.gameData.record)),
            ("Keys and mouse", InputInspector.Open), ("Mail the levels", MailInspector.Open),
            ("Start anew", static () => Travel.StartAnew()));
        World.Keep(pad.Owner);
        onCreateCheatPadObject.Value?.Invoke(pad);
    }

    /// <summary>Called with the pad: at once, or when there is one.</summary>
    public static void RegisterOnCreateCheatPadObject(Action<CheatPadObject> afterCreateEvent)
    {
        if (pad is { IsDestroyed: false }) afterCreateEvent(pad);
        else onCreateCheatPadObject.Value += afterCreateEvent;
    }

    /// <summary>On a tab of this title, or on the one that was open last.</summary>
    public static void OpenCheatPad(string title = "")
    {
        if (!CheatManager.IsCheat) return;
        pad?.Open();
        pad?.Choose(title);
    }

    public static void CloseCheatPad() => pad?.Close();

    // ---- Tabs ----

    /// <summary>
    /// A tab that stays until its key is removed. The view is built when the pad is opened, and covers it below the tabs.
    /// </summary>
    public static void AddCheatPadView(string title, Func<SceneObject> build, string removeKey, bool isOn = false)
    {
        views.Add(new(title, build, removeKey, isOn));
        if (IsActive) pad!.ShowTabs();
    }

    public static void RemoveCheatPadView(string removeKey)
    {
        views.RemoveAll(view => view.RemoveKey == removeKey);
        if (IsActive) pad!.ShowTabs();
    }

    // ---- Buttons ----

    /// <summary>What a screen offers while it's shown, or a feature, by its name, for good.</summary>
    public static void AddCheatButtons(object caller, params ReadOnlySpan<(string Label, Action Pressed)> buttons)
    {
        RemoveCheatButtons(caller);
        foreach (var (label, pressed) in buttons) cheats.Add(new(caller, label, pressed));
    }

    /// <summary>All that the caller has marked with a <see cref="CheatAttribute"/>.</summary>
    public static void AddCheatButtons(object caller) => AddCheatButtons(caller, [.. caller.GetType().GetMethods()
        .Select(method => (method, Mark: method.GetCustomAttribute<CheatAttribute>()))
        .Where(marked => marked.Mark != null && AttributeChecker.IsSatisfied(marked.method))
        .Select(marked => (marked.Mark!.ButtonName, (Action)(() => marked.method.Invoke(caller, null))))]);

    public static void RemoveCheatButtons(object caller) => cheats.RemoveAll(cheat => cheat.Caller.Equals(caller));

    public static IReadOnlyList<CheatInfo> GetCheatInfos() => cheats;
}
