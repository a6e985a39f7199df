namespace Zephra.Engine;

/// <summary>Is told when the pointer is pressed on its object, or on a descendant where no other component listens.</summary>
public interface IPressable
{
    void OnPress(Touch touch);
    void OnRelease(Touch touch);
}
