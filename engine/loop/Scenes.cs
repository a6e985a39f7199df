namespace Zephra.Engine;

/// Scenes by name. Loading one replaces the current one; kept objects stay.
public static class Scenes
{
    static readonly Dictionary<string, Func<Task<SceneObject>>> builders = [];
    static SceneLoading? loading;

    public static string Current => World.Scene.Name;

    /// Right after the new scene's objects have come alive.
    public static event Action<string>? Loaded;

    public static void Add(string name, Func<SceneObject> build) => Add(name, () => Task.FromResult(build()));

    /// A large one is built over several frames.
    public static void Add(string name, Func<Task<SceneObject>> build) => builders[name] = build;

    /// Switches at the end of this frame.
    public static void Load(string name) => LoadAsync(name).AllowActivation = true;

    /// Begins to build the scene, and holds it back until it's allowed to take over. It gives way to one that is loaded later.
    public static SceneLoading LoadAsync(string name)
    {
        if (!builders.TryGetValue(name, out var build)) throw new ArgumentException($"There is no scene \"{name}\"");
        var next = new SceneLoading(name, build());
        loading?.GiveUp();
        return loading = next;
    }

    internal static void Switch()
    {
        if (loading is not { AllowActivation: true, IsBuilt: true } ready) return;
        loading = null;
        World.Replace(ready.Name, ready.Content.Result);
        Loaded.Call(ready.Name);
        ready.Finish();
    }
}
