namespace Zephra.Engine;

public interface IDraggable
{
    /// <summary>At the press, before anyone knows whether a drag will follow and whose it will be.</summary>
    void OnDragReady(Touch touch) { }
    void OnDragStart(Touch touch);
    void OnDrag(Touch touch);
    void OnDragEnd(Touch touch);
}
