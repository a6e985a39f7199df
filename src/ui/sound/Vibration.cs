namespace Zephra;

/// <summary>Makes gamepads and mice vibrate, if they can.</summary>
public static class Vibration
{
    /// <summary>The strength of the vibration.</summary>
    public enum IOSVibrationType { NONE = -1, LIGHT, MIDIUM, HEAVY }

    /// <summary>Whether any device can vibrate. Found out by a vibration without duration.</summary>
    public static bool IsHapticSupported => App.Vibrate(0, 0);

    /// <summary>Makes gamepads and mice vibrate. Returns false if none can.</summary>
    public static bool Vibrate(int milliseconds, IOSVibrationType type) =>
        App.Vibrate((1f + (int)type) / (1f + (int)IOSVibrationType.HEAVY), milliseconds);
}
