namespace Zephra;

/// The developers' pad; it isn't there yet.
public static class CheatPadManager
{
    public static bool IsActive => false;
    public static void OnGestureAccepted() { }
}
