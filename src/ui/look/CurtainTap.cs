namespace Zephra;

/// <summary>
/// Lets the player close a popup with a tap beside it. A double click on a button that opens the popup, and is still there below it, doesn't
/// close it again.
/// </summary>
sealed class CurtainTap(Action<SceneObject> tapped) : Component, ITappable, IPressable
{
    public void OnPress(Touch touch) =>
        touch.MayTap &= ClickSeries.DoubleClicked is not { IsLive: true } below || below == Owner;

    public void OnRelease(Touch touch) { }
    public void OnTap(Touch touch) => tapped.Call(Owner);
}
