namespace Zephra;

/// The developers' pad; it isn't there yet.
public static class CheatPadManager
{
    public static bool IsActive => false;
    public static void OnGestureAccepted() { }

    /// A page's own buttons, by what stands on them.
    public static void AddCheatButtons(object page, params ReadOnlySpan<(string Label, Action Pressed)> buttons) { }

    public static void RemoveCheatButtons(object page) { }
}
