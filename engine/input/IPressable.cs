namespace Zephra.Engine;

/// <summary>Receives presses on its object. It also receives those on descendants that have no nearer active IPressable.</summary>
public interface IPressable
{
    void OnPress(Touch touch);
    void OnRelease(Touch touch);
}
