namespace Zephra.Engine;

/// <summary>
/// A behaviour or a look that belongs to one scene object. For work that repeats, implement IFrame, ILateFrame or IStep beside the hooks
/// here.
/// </summary>
public abstract class Component
{
    bool enabled = true;

    /// <summary>The object this component belongs to; set before any hook runs.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>Created has run.</summary>
    internal bool IsCreated;

    /// <summary><see cref="OnFirstFrame"/> has run.</summary>
    internal bool HasBegun;

    /// <summary>The component takes part in the world: switched on, on an object that is live.</summary>
    public bool IsOn { get; internal set; }

    /// <summary>True from the moment the component or its object is destroyed, though the hooks run at the end of the frame.</summary>
    public bool IsDestroyed => IsEnding || Owner is { IsDestroyed: true };
    internal bool IsEnding;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (Owner is { IsLive: true }) Lifecycle.Refresh(this);
        }
    }

    /// <summary>Once, when the object first becomes live; the template's fields are filled by then.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first frame in which the component is on.</summary>
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// <summary>
    /// Starts a routine that ends with this component: when it is switched off or its object is. Runs at once up to the first wait.
    /// </summary>
    public Routine Run(IEnumerator<Wait> steps) => Routine.Start(this, steps);

    /// <summary>
    /// The same, but it goes on in physics steps instead of frames, so what it does comes in the same step at any frame rate.
    /// </summary>
    public Routine RunInSteps(IEnumerator<Wait> steps) => Routine.Start(this, steps, isInSteps: true);

    public void StopRoutines() => Routine.StopAll(this);

    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>Removes this component at the end of the frame; its object stays.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    public override string ToString() => $"{GetType().Name} on {Owner?.Path}";
}

/// <summary>Called every frame while the component is on.</summary>
public interface IFrame { void OnFrame(); }

/// <summary>Called after all frame hooks, routines, tweens and continuations.</summary>
public interface ILateFrame { void OnLateFrame(); }

/// <summary>Called before each physics step.</summary>
public interface IStep { void OnStep(); }
