namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>For what all buttons do, such as a click sound; called first.</summary>
    public static event Action<SceneObject>? AnyTapped;

    /// <summary>Receives the button's object. Add with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>
    /// It costs something at once, or leads out of the game. Another button may have been here a moment ago, so clicks that go on and on
    /// aren't for this one.
    /// </summary>
    public bool NeedsCalm { get; set; }

    public override void OnPress(Touch touch)
    {
        base.OnPress(touch);
        if (NeedsCalm && touch.IsHasty) touch.MayTap = false;
    }

    private protected override void Use()
    {
        AnyTapped.Call(Owner);
        Tapped.Call(Owner);
    }
}
