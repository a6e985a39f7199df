namespace Zephra;

/// <summary>
/// A tab of the developers' pad. The key tells whose it is; one that is on is chosen when it comes. Some are there only at times: each
/// opening of the pad asks.
/// </summary>
public sealed record CheatPadView(string Title, Func<SceneObject> Build, string RemoveKey = "", bool IsOn = false,
    Func<bool>? IsOffered = null);
