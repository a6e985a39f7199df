namespace Zephra.Engine;

/// <summary>Hears when the pointer is pressed on its object or, where nothing there listens, on something below it in the tree.</summary>
public interface IPressable
{
    void OnPress(Touch touch);
    void OnRelease(Touch touch);
}
