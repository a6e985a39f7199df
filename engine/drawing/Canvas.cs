namespace Zephra.Engine;

/// <summary>
/// Draws its object in a layer of its own, whatever the object's place in the tree. Layers with a higher order are on top. Layers with a
/// negative order are behind all objects that have no canvas.
/// </summary>
public sealed class Canvas(int order = 0) : Component
{
    /// <summary>The size of the screen in canvas units, whatever size the window has.</summary>
    public const float Width = 640, Height = 1136;

    /// <summary>The number of canvas units in a world unit.</summary>
    public const float PerUnit = 100;

    public int Order
    {
        get;
        set
        {
            field = value;
            if (IsOn) Renderer.Reorder();
        }
    } = order;

    /// <summary>
    /// Creates an object that covers the screen. By default, everything on it is measured in canvas units. A larger reference width makes
    /// everything on it smaller.
    /// </summary>
    public static SceneObject Screen(string name, int order, float referenceWidth = Width)
    {
        float scale = Width / referenceWidth;
        var screen = new SceneObject(name, referenceWidth, Height / scale) { new Canvas(order) };
        screen.Scale = new(scale / PerUnit);
        return screen;
    }

    protected internal override void OnEnabled()
    {
        Owner.Canvas = this;
        Renderer.Add(this);
    }

    protected internal override void OnDisabled()
    {
        Owner.Canvas = null;
        Renderer.Remove(this);
    }
}
