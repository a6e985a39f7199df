namespace Zephra;

/// <summary>The base of components with a single instance. The instance outlives its scene unless its object has a parent.</summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    static T? instance;

    /// <summary>
    /// The existing component. If it hasn't registered itself yet, it's searched for. If there's none, a new one is created.
    /// </summary>
    public static T Instance
    {
        get
        {
            if (instance is { IsDestroyed: false }) return instance;
            // While the world is cleared, objects may ask for a singleton that was destroyed already. They get the old instance, or one
            // outside of the world.
            if (World.IsClearing) return instance ?? Activator.CreateInstance<T>();
            instance = World.Find<T>();
            if (instance != null) return instance;
            Debugger.Warning($"No instance of {typeof(T)}, a temporary one is created.");
            instance = Activator.CreateInstance<T>();
            new SceneObject($"Temp Instance of {typeof(T)}") { instance }.SetParent(null);
            return instance;
        }
    }

    public bool IsValid => Instance == this;

    /// <summary>Called once, for the single instance. Further instances destroy themselves instead.</summary>
    protected virtual void Init() { }

    protected override void OnCreated()
    {
        if (instance is { IsDestroyed: false } && instance != this)
        {
            Debugger.Error("Destory for SingletonComponent");
            Destroy();
            return;
        }
        instance = (T)this;
        if (Owner.Parent == null) World.Keep(Owner);
        Init();
    }

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
