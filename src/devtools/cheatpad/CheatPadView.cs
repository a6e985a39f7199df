namespace Zephra;

/// <summary>
/// A tab of the cheat pad. The key is for removing it. IsOn chooses the tab when it's added. Some tabs are there only at times, which is
/// checked whenever the pad is opened.
/// </summary>
public sealed record CheatPadView(string Title, Func<SceneObject> Build, string RemoveKey = "", bool IsOn = false,
    Func<bool>? IsOffered = null);
