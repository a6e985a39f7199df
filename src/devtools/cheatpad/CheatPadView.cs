namespace Zephra;

/// A tab of the developers' pad. The key tells whose it is.
public sealed record CheatPadView(string Title, Func<SceneObject> Build, string RemoveKey);
