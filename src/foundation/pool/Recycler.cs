namespace Zephra;

public enum RECYCLE_STATE
{
    /// <summary>Returned in this frame. Free once the frame's hooks have run.</summary>
    ABANDONED,
    /// <summary>The object is free.</summary>
    PREPARED,
    OCCUPIED,
}

/// <summary>
/// Marks an object as pooled. A template needs its own subclass only if taking and returning it mean more than on and off.
/// </summary>
public class Recycler : Component
{
    public RECYCLE_STATE State { get; internal set; } = RECYCLE_STATE.PREPARED;
    public string ItemName { get; internal set; } = "";

    public bool IsPrepared => State == RECYCLE_STATE.PREPARED && IsRecyclable;

    /// <summary>An object that other code has switched on again while it was free isn't handed out.</summary>
    public virtual bool IsRecyclable => !Owner.Active;

    public virtual void Release() => Owner.Active = false;
    public virtual void Reset() => Owner.Active = true;
}
