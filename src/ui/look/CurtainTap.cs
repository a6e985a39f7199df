namespace Zephra;

/// <summary>Lets the player close a popup with a tap beside it.</summary>
sealed class CurtainTap(Action<SceneObject> tapped) : Component, ITappable
{
    public void OnTap(Touch touch) => tapped.Call(Owner);
}
