namespace Zephra;

public enum RECYCLE_STATE
{
    /// <summary>The object was returned in this frame. It's free after all updates of the frame.</summary>
    ABANDONED,
    /// <summary>The object is free.</summary>
    PREPARED,
    OCCUPIED,
}

/// <summary>
/// Marks an object as pooled. A template needs a subclass of its own only if more has to be done than to switch the object on and off.
/// </summary>
public class Recycler : Component
{
    public RECYCLE_STATE State { get; internal set; } = RECYCLE_STATE.PREPARED;
    public string ItemName { get; internal set; } = "";

    public bool IsPrepared => State == RECYCLE_STATE.PREPARED && IsRecyclable;

    /// <summary>Whether the object can be handed out. It can't if other code has switched it on while it was free.</summary>
    public virtual bool IsRecyclable => !Owner.Active;

    public virtual void Release() => Owner.Active = false;
    public virtual void Reset() => Owner.Active = true;
}
