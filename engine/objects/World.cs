namespace Zephra.Engine;

/// <summary>
/// All live objects: those of the current scene, and those that outlive a change of scene. There's one world in a process.
/// </summary>
public static class World
{
    /// <summary>
    /// The root of the objects that outlive scenes, then the root of the current scene. They're in an array, as a loop over an array
    /// allocates nothing.
    /// </summary>
    internal static SceneObject[] Roots { get; } = [NewScene("Kept"), NewScene("")];

    /// <summary>The current scene's root.</summary>
    public static SceneObject Scene { get => Roots[1]; private set => Roots[1] = value; }
    static SceneObject Kept { get => Roots[0]; set => Roots[0] = value; }

    /// <summary>Whether objects are being destroyed right now.</summary>
    public static bool IsClearing => Lifecycle.IsEnding;

    static SceneObject NewScene(string name) => new(name) { IsRoot = true, IsLive = true };

    /// <summary>Takes an object out of its scene, so that the object outlives the scene.</summary>
    public static void Keep(SceneObject o) => o.SetParent(Kept, keepWorldPlace: true);

    /// <summary>The number of resets so far. Each test begins with one.</summary>
    public static int Resets { get; private set; }

    /// <summary>
    /// Raised after <see cref="Reset"/>. Static classes then drop their listeners: otherwise those of the last test would still be called.
    /// </summary>
    public static event Action? WasReset;

    public static T? Find<T>(bool withInactive = false) where T : class => All<T>(withInactive).FirstOrDefault();

    public static IEnumerable<T> All<T>(bool withInactive = false) where T : class => Roots.SelectMany(root => root.All<T>(withInactive));

    public static SceneObject? Find(string name) => Roots.Select(root => root.Find(name)).FirstOrDefault(found => found != null);

    internal static void Replace(string name, SceneObject content)
    {
        Scene.DestroyNow();
        Scene = NewScene(name);
        content.SetParent(Scene);
    }

    /// <summary>Destroys all objects and resets the engine, as at the start of the program.</summary>
    public static void Reset()
    {
        Kept.DestroyNow();
        Kept = NewScene("Kept");
        Scene.DestroyNow();
        Scene = NewScene("");
        Loop.Reset();
        Resets++;
        WasReset.Call();
    }
}
