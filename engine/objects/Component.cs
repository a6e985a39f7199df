namespace Zephra.Engine;

/// A behaviour or a look that belongs to one scene object.
/// For work that repeats, implement IFrame, ILateFrame or IStep beside the hooks here.
public abstract class Component
{
    bool enabled = true;

    /// The object this component belongs to; set before any hook runs.
    public SceneObject Owner { get; internal set; } = null!;

    /// Created has run.
    internal bool IsCreated;

    /// OnFirstFrame has run.
    internal bool HasBegun;

    /// The component takes part in the world: switched on, on an object that is live.
    public bool IsOn { get; internal set; }

    /// True from the moment the component or its object is destroyed, though the hooks run at the end of the frame.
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

    /// Once, when the object first becomes live; the template's fields are filled by then.
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// Once, before the first frame in which the component is on.
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// Starts a routine that ends with this component: when it is switched off or its object is. Runs at once up to the first wait.
    public Routine Run(IEnumerator<Wait> steps) => Routine.Start(this, steps);

    /// The same, but it goes on in physics steps instead of frames, so what it does comes in the same step at any frame rate.
    public Routine RunInSteps(IEnumerator<Wait> steps) => Routine.Start(this, steps, isInSteps: true);

    public void StopRoutines() => Routine.StopAll(this);

    public T? Get<T>() where T : class => Owner.Get<T>();

    /// Removes this component at the end of the frame; its object stays.
    public void Destroy() => Lifecycle.Destroy(this);

    public override string ToString() => $"{GetType().Name} on {Owner?.Path}";
}

/// Called every frame while the component is on.
public interface IFrame { void OnFrame(); }

/// Called after all frame hooks, routines, tweens and continuations.
public interface ILateFrame { void OnLateFrame(); }

/// Called before each physics step.
public interface IStep { void OnStep(); }
