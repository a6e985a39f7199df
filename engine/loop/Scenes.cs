namespace Zephra.Engine;

/// <summary>Scenes by name. Loading one replaces the current one; kept objects stay.</summary>
public static class Scenes
{
    static readonly Dictionary<string, Func<Task<SceneObject>>> builders = [];
    static SceneLoading? loading;

    public static string Current => World.Scene.Name;

    /// <summary>Right after the new scene's objects have come alive.</summary>
    public static event Action<string>? Loaded;

    public static void Add(string name, Func<SceneObject> build) => Add(name, () => Task.FromResult(build()));

    /// <summary>A large one is built over several frames.</summary>
    public static void Add(string name, Func<Task<SceneObject>> build) => builders[name] = build;

    /// <summary>Switches at the end of this frame.</summary>
    public static void Load(string name) => LoadAsync(name).AllowActivation = true;

    /// <summary>
    /// Begins to build the scene, and holds it back until it's allowed to take over. It gives way to one that is loaded later.
    /// </summary>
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
