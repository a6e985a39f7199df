namespace Zephra.Engine;

/// <summary>Receives presses on its object, and on descendants that have no such component themselves.</summary>
public interface IPressable
{
    void OnPress(Touch touch);
    void OnRelease(Touch touch);
}
