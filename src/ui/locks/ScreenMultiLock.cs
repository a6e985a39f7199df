namespace QarthModule.Core;

/// <summary>
/// The counted screen lock: it ends when everybody who has locked it has unlocked it, or disposed the object that Lock returned.
/// </summary>
public abstract class ScreenMultiLock : IndicatorLock<ScreenMultiLock>
{
    /// <summary>Ends one lock, whoever has set it. Locks are counted, so it doesn't matter which one.</summary>
    public static void Unlock()
    {
        if (IsHeld) Indicator.ReleaseOldest();
        else Debugger.Verbose("Cannot Unlock: check your Lock,Unlock pair");
    }
}
