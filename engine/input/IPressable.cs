namespace Zephra.Engine;

/// Hears when the pointer is pressed on its object or, where nothing there listens, on something below it in the tree.
public interface IPressable
{
    void OnPress(Touch touch);
    void OnRelease(Touch touch);
}
