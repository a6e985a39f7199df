namespace Zephra;

/// <summary>
/// The state of the mouse buttons. On devices without a right or middle button, a finger or the left button can stand for any of them.
/// </summary>
public static class MobileInput
{
    static readonly PerRun<PointerButton> active = new();

    public static PointerButton MouseButtonIndex => active.Value;

    public static void SwitchMouseButton(PointerButton button) => active.Value = button;

    public static bool GetMouseButton(PointerButton button) =>
        button == MouseButtonIndex && Pointer.IsDown
        || button == PointerButton.Secondary && Pointer.IsSecondaryDown
        || button == PointerButton.Middle && Pointer.IsMiddleDown;

    // ---- Pressed or released in this frame: only known of the button that a tap stands for ----

    public static bool GetMouseButtonDown(PointerButton button) => button == MouseButtonIndex && Pointer.WasPressed;
    public static bool GetMouseButtonUp(PointerButton button) => button == MouseButtonIndex && Pointer.WasReleased;
}
