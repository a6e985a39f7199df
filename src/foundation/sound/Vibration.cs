namespace Zephra;

/// Shakes what the player holds: gamepads, and mice that can.
public static class Vibration
{
    /// How strongly.
    public enum IOSVibrationType { NONE = -1, LIGHT, MIDIUM, HEAVY }

    /// False where nothing can shake.
    public static bool Vibrate(int milliseconds, IOSVibrationType type) =>
        App.Vibrate((1f + (int)type) / (1f + (int)IOSVibrationType.HEAVY), milliseconds);
}
