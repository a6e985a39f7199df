namespace QarthModule.Core;

/// <summary>
/// Locks the screen while the player has to wait. <see cref="Unlock"/> ends all locks at once, whoever has set them. To end only your own
/// lock, dispose the object that Lock returns: with `using`, it also ends after an exception.
/// </summary>
public abstract class ScreenLock : IndicatorLock<ScreenLock>
{
    public static void Unlock()
    {
        if (IsHeld) Indicator.ReleaseAll();
    }
}
