namespace Zephra.Engine;

public interface IDraggable
{
    /// <summary>Called when the pointer is pressed, before it's known whether a drag follows and which component gets it.</summary>
    void OnDragReady(Touch touch) { }
    void OnDragStart(Touch touch);
    void OnDrag(Touch touch);
    void OnDragEnd(Touch touch);
}
