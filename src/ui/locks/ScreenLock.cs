namespace QarthModule.Core;

/// <summary>
/// Blocks the screen while something runs. This lock isn't counted: Unlock ends it for everybody who has locked. To end only your own lock,
/// also after an exception, dispose the object that Lock returns.
/// </summary>
public abstract class ScreenLock : IndicatorLock<ScreenLock>
{
    public static void Unlock()
    {
        if (IsHeld) Indicator.ReleaseAll();
    }
}
