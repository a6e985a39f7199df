using System.Reflection;

namespace Zephra;

/// <summary>
/// Opens and closes the cheat pad, and adds tabs and buttons to it. Only developers have a cheat pad. For other players, added tabs and
/// buttons are only kept in a list.
/// </summary>
public static class CheatPadManager
{
    static readonly PerRun<List<CheatInfo>> allCheats = new(() => []);
    static readonly PerRun<List<CheatPadView>> allViews = new(() => []);
    static readonly PerRun<CheatPadInitializer> initializer = new(() => CheatPadInitializer.Default);
    static readonly PerRun<bool> isGestureOff = new();
    static readonly PerRun<Action<CheatPadObject>?> onCreateCheatPadObject = new();
    static CheatPadObject? pad;

    static List<CheatInfo> cheats => allCheats.Value;
    static List<CheatPadView> views => allViews.Value;

    /// <summary>Whether the pad is open. As long as it is, the player can't aim on the board.</summary>
    public static bool IsActive { get; internal set; }

    internal static IReadOnlyList<CheatPadView> Views => views;

    /// <summary>The settings of the pad. New settings take effect when the pad is opened again.</summary>
    public static CheatPadInitializer Initializer { get => initializer.Value; set => initializer.Value = value; }

    internal static bool IsGestureOn => !isGestureOff.Value;

    /// <summary>
    /// Sets whether the pad opens when the right mouse button or three fingers are held. The semicolon key always opens it.
    /// </summary>
    public static void ActivateGestureDetector(bool activate) => isGestureOff.Value = !activate;

    /// <summary>Creates the pad for a developer: at the start, or as soon as the player turns out to be one.</summary>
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
            ("Inspect the player's record", () => ObjectInspector.Open(Root.Data.gameData.record)),
            ("Keys and mouse", InputInspector.Open), ("Mail the levels", MailInspector.Open),
            ("Start anew", () => Travel.StartAnew()));
        World.Keep(pad.Owner);
        onCreateCheatPadObject.Value.Call(pad);
    }

    /// <summary>Calls the action with the pad: at once, or as soon as there's one.</summary>
    public static void RegisterOnCreateCheatPadObject(Action<CheatPadObject> afterCreateEvent)
    {
        if (pad is { IsDestroyed: false }) afterCreateEvent(pad);
        else onCreateCheatPadObject.Value += afterCreateEvent;
    }

    /// <summary>Opens the pad on the tab of this title, or on the one that was open last.</summary>
    public static void OpenCheatPad(string title = "")
    {
        if (!CheatManager.IsCheat) return;
        pad?.Open();
        pad?.Choose(title);
    }

    public static void CloseCheatPad() => pad?.Close();

    // ---- Tabs ----

    /// <summary>
    /// Adds a tab that stays until it's removed by its key. The view is built whenever the pad is opened, and fills the space below the
    /// tabs.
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

    /// <summary>
    /// Adds cheats, and replaces earlier ones of the same caller. The caller is a screen, which removes its cheats when it closes, or the
    /// name of a feature.
    /// </summary>
    public static void AddCheatButtons(object caller, params ReadOnlySpan<(string Label, Action Pressed)> buttons)
    {
        RemoveCheatButtons(caller);
        foreach (var (label, pressed) in buttons) cheats.Add(new(caller, label, pressed));
    }

    /// <summary>Adds all methods of the caller that have a <see cref="CheatAttribute"/> as cheats.</summary>
    public static void AddCheatButtons(object caller) => AddCheatButtons(caller, [.. caller.GetType().GetMethods()
        .Select(method => (method, Mark: method.GetCustomAttribute<CheatAttribute>()))
        .Where(marked => marked.Mark != null && AttributeChecker.IsSatisfied(marked.method))
        .Select(marked => (marked.Mark!.ButtonName, (Action)(() => marked.method.Invoke(caller, null))))]);

    public static void RemoveCheatButtons(object caller) => cheats.RemoveAll(cheat => cheat.Caller.Equals(caller));

    public static IReadOnlyList<CheatInfo> GetCheatInfos() => cheats;
}
