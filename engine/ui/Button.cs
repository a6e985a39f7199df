namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>For what all buttons do, such as a click sound; called first.</summary>
    public static event Action<SceneObject>? AnyTapped;

    /// <summary>Receives the button's object. Add with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    private protected override void Use()
    {
        AnyTapped.Call(Owner);
        Tapped.Call(Owner);
    }
}
