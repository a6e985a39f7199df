namespace Zephra.Engine;

/// <summary>
/// The game's scenes by name. A scene that is loaded replaces the current one, but objects that were given to <see cref="World.Keep"/>
/// stay.
/// </summary>
public static class Scenes
{
    static readonly Dictionary<string, Func<Task<SceneObject>>> builders = [];
    static SceneLoading? loading;

    public static string Current => World.Scene.Name;

    /// <summary>Raised with a new scene's name, right after its objects have become live.</summary>
    public static event Action<string>? Loaded;

    public static void Add(string name, Func<SceneObject> build) => Add(name, () => Task.FromResult(build()));

    /// <summary>Adds a large scene, which is built over several frames.</summary>
    public static void Add(string name, Func<Task<SceneObject>> build) => builders[name] = build;

    /// <summary>Builds the scene, and shows it at the end of the frame in which it's ready.</summary>
    public static void Load(string name) => LoadAsync(name).AllowActivation = true;

    /// <summary>
    /// Begins to build the scene. It's shown when it's ready and <see cref="SceneLoading.AllowActivation"/> is set, but never if another
    /// scene is loaded before that.
    /// </summary>
    public static SceneLoading LoadAsync(string name)
    {
        if (!builders.TryGetValue(name, out var build)) throw new ArgumentException($"There is no scene \"{name}\"");
        var next = new SceneLoading(name, build());
        loading?.GiveUp();
        return loading = next;
    }

    internal static void Reset() => loading = null;

    internal static void Switch()
    {
        if (loading is not { AllowActivation: true, IsBuilt: true } ready) return;
        loading = null;
        World.Replace(ready.Name, ready.Content.Result);
        Loaded.Call(ready.Name);
        ready.Finish();
    }
}
