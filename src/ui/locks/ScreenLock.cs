namespace QarthModule.Core;

/// <summary>
/// Keeps the player's hands off the screen while something runs. Not counted: Unlock ends it for everybody who locked. To end no more than
/// your own lock, also after an error, dispose what Lock returns.
/// </summary>
public abstract class ScreenLock : IndicatorLock<ScreenLock>
{
    public static void Unlock()
    {
        if (IsHeld) Indicator.ReleaseAll();
    }
}
