namespace Zephra;

public enum RECYCLE_STATE
{
    /// <summary>Given back in this frame; not free before the frame's hooks have run.</summary>
    ABANDONED,
    /// <summary>Free.</summary>
    PREPARED,
    OCCUPIED,
}

/// <summary>
/// Marks an object as pooled. A template carries its own kind only where taking and giving back mean more than on and off.
/// </summary>
public class Recycler : Component
{
    public RECYCLE_STATE State { get; internal set; } = RECYCLE_STATE.PREPARED;
    public string ItemName { get; internal set; } = "";

    public bool IsPrepared => State == RECYCLE_STATE.PREPARED && IsRecyclable;

    /// <summary>A free object that other code has switched on again isn't handed out.</summary>
    public virtual bool IsRecyclable => !Owner.Active;

    public virtual void Release() => Owner.Active = false;
    public virtual void Reset() => Owner.Active = true;
}
