namespace Zephra.Engine;

/// <summary>
/// A behaviour or a look that belongs to one scene object. A component that runs code in every frame or physics step implements
/// <see cref="IFrame"/>, <see cref="ILateFrame"/> or <see cref="IStep"/>.
/// </summary>
public abstract class Component
{
    bool enabled = true;

    /// <summary>The object that this component belongs to. It's set before any hook runs.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>Whether <see cref="OnCreated"/> has been called.</summary>
    internal bool IsCreated;

    /// <summary>Whether <see cref="OnFirstFrame"/> has been called.</summary>
    internal bool HasBegun;

    /// <summary>Whether the component is enabled and its object is live.</summary>
    public bool IsOn { get; internal set; }

    /// <summary>
    /// Whether the component or its object was destroyed. <see cref="OnDestroyed"/> is called at the end of the same frame at the latest.
    /// </summary>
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

    /// <summary>
    /// Called once, when the component's object is live for the first time. Before that, the object's template has set all fields.
    /// </summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, in the first frame in which the component is on, before its other frame hooks.</summary>
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnDestroyed() { }

    /// <summary>
    /// Starts a routine and runs it up to its first wait. It's stopped as soon as this component or its object is switched off.
    /// </summary>
    public Routine Run(IEnumerator<Wait> steps) => Routine.Start(this, steps);

    /// <summary>Starts a routine that continues in physics steps instead of frames, so that it does the same at any frame rate.</summary>
    public Routine RunInSteps(IEnumerator<Wait> steps) => Routine.Start(this, steps, isInSteps: true);

    public void StopRoutines() => Routine.StopAll(this);

    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>Removes this component at the end of the frame; its object stays.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    public override string ToString() => $"{GetType().Name} on {Owner?.Path}";
}

/// <summary>For components that are called in every frame while they're on.</summary>
public interface IFrame { void OnFrame(); }

/// <summary>For components that are called in every frame after all IFrame hooks, routines, tweens and continuations.</summary>
public interface ILateFrame { void OnLateFrame(); }

/// <summary>For components that are called before each physics step.</summary>
public interface IStep { void OnStep(); }
