namespace Zephra;

/// <summary>
/// A tab of the cheat pad. `RemoveKey` is the key for removing it. `IsOn` chooses the tab when it's added. `IsOffered` is called whenever
/// the pad is opened, and decides whether the tab is there; without it, the tab is always there.
/// </summary>
public sealed record CheatPadView(string Title, Func<SceneObject> Build, string RemoveKey = "", bool IsOn = false,
    Func<bool>? IsOffered = null);
