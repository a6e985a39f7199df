namespace Zephra;

/// The developers' pad, for the rest of the game. Nobody else ever has one; what is added to it then costs an entry in a list.
public static class CheatPadManager
{
    static readonly PerWorld<List<CheatInfo>> allCheats = new(static () => []);
    static readonly PerWorld<List<CheatPadView>> allViews = new(static () => []);
    static CheatPadObject? pad;

    static List<CheatInfo> cheats => allCheats.Value;
    static List<CheatPadView> views => allViews.Value;

    /// The pad covers the game. The board asks in every frame.
    public static bool IsActive { get; internal set; }

    internal static IReadOnlyList<CheatPadView> Views => views;

    /// From now on whoever turns out to be a developer gets his pad.
    public static void Register()
    {
        Profile.OnCompleteSetUserLv -= Create;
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
            ("Mail the levels", MailInspector.Open), ("Start anew", Travel.StartAnew));
        World.Keep(pad.Owner);
    }

    public static void OpenCheatPad()
    {
        if (CheatManager.IsCheat) pad?.Open();
    }

    public static void CloseCheatPad() => pad?.Close();

    // ---- Tabs ----

    /// A tab that stays until its key is removed. The view is built when the pad is opened, and covers it below the tabs.
    public static void AddCheatPadView(string title, Func<SceneObject> build, string removeKey)
    {
        views.Add(new(title, build, removeKey));
        if (IsActive) pad!.ShowTabs();
    }

    public static void RemoveCheatPadView(string removeKey)
    {
        views.RemoveAll(view => view.RemoveKey == removeKey);
        if (IsActive) pad!.ShowTabs();
    }

    // ---- Buttons ----

    /// What a screen offers while it's shown, or a feature, by its name, for good.
    public static void AddCheatButtons(object caller, params ReadOnlySpan<(string Label, Action Pressed)> buttons)
    {
        RemoveCheatButtons(caller);
        foreach (var (label, pressed) in buttons) cheats.Add(new(caller, label, pressed));
    }

    public static void RemoveCheatButtons(object caller) => cheats.RemoveAll(cheat => cheat.Caller.Equals(caller));

    public static IReadOnlyList<CheatInfo> GetCheatInfos() => cheats;
}
