namespace QarthModule.Core;

/// <summary>The counted screen lock: it stays until everybody who locked has unlocked, or disposed what he was given.</summary>
public abstract class ScreenMultiLock : IndicatorLock<ScreenMultiLock>
{
    /// <summary>Takes one lock back, whoever's it is.</summary>
    public static void Unlock()
    {
        if (IsHeld) Indicator.ReleaseOldest();
        else Debugger.Verbose("Cannot Unlock: check your Lock,Unlock pair");
    }
}
