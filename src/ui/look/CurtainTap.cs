namespace Zephra;

/// <summary>
/// Lets the player close a popup with a tap beside it. A double click on the button that opens the popup doesn't close it again.
/// </summary>
sealed class CurtainTap(Action<SceneObject> tapped) : Component, ITappable, IPressable
{
    public void OnPress(Touch touch) => touch.MayTap &= !Pointer.IsDoubleClick;
    public void OnRelease(Touch touch) { }
    public void OnTap(Touch touch) => tapped.Call(Owner);
}
