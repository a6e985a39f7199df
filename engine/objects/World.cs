namespace Zephra.Engine;

/// <summary>Everything that is there: the current scene and what survives a change of scene. One per process.</summary>
public static class World
{
    /// <summary>What survives, then the current scene. An array, since every frame goes through it.</summary>
    internal static SceneObject[] Roots { get; } = [NewScene("Kept"), NewScene("")];

    /// <summary>The current scene's root.</summary>
    public static SceneObject Scene { get => Roots[1]; private set => Roots[1] = value; }
    static SceneObject Kept { get => Roots[0]; set => Roots[0] = value; }

    /// <summary>While destroyed objects hear their last hooks.</summary>
    public static bool IsClearing => Lifecycle.IsEnding;

    static SceneObject NewScene(string name) => new(name) { IsRoot = true, IsLive = true };

    /// <summary>Takes an object out of its scene, so that changes of scene leave it alone.</summary>
    public static void Keep(SceneObject o) => o.SetParent(Kept, keepWorldPlace: true);

    /// <summary>
    /// Counts the worlds of this process. What is remembered outside of their objects begins anew with each: see <see cref="PerWorld{T}"/>.
    /// </summary>
    public static int Version { get; private set; }

    /// <summary>
    /// Raised after a Reset, for code that has something to end outside of the world, such as the listeners of an event: they join again
    /// with the next one.
    /// </summary>
    public static event Action? Emptied;

    public static T? Find<T>(bool withInactive = false) where T : class =>
        All<T>(withInactive).FirstOrDefault();

    public static IEnumerable<T> All<T>(bool withInactive = false) where T : class =>
        Roots.SelectMany(root => root.All<T>(withInactive));

    public static SceneObject? Find(string name) =>
        Roots.Select(root => root.Find(name)).FirstOrDefault(found => found != null);

    internal static void Replace(string name, SceneObject content)
    {
        Scene.DestroyNow();
        Scene = NewScene(name);
        content.SetParent(Scene);
    }

    /// <summary>An empty world with all clocks at zero, as at the start of the program.</summary>
    public static void Reset()
    {
        Kept.DestroyNow();
        Kept = NewScene("Kept");
        Scene.DestroyNow();
        Scene = NewScene("");
        Loop.Reset();
        Version++;
        Emptied?.Invoke();
    }
}
