namespace Zephra;

/// <summary>Shakes what the player holds: gamepads, and mice that can.</summary>
public static class Vibration
{
    /// <summary>How strongly.</summary>
    public enum IOSVibrationType { NONE = -1, LIGHT, MIDIUM, HEAVY }

    /// <summary>Something can shake: it's asked for a shake of no length.</summary>
    public static bool IsHapticSupported => App.Vibrate(0, 0);

    /// <summary>False where nothing can shake.</summary>
    public static bool Vibrate(int milliseconds, IOSVibrationType type) =>
        App.Vibrate((1f + (int)type) / (1f + (int)IOSVibrationType.HEAVY), milliseconds);
}
