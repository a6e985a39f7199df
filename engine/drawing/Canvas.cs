namespace Zephra.Engine;

/// <summary>
/// Lifts its object out of the order of the tree: all canvases are drawn by their order, later ones of the same order on top.
/// </summary>
public sealed class Canvas(int order = 0) : Component
{
    /// <summary>The size of the screen in canvas units, whatever the window.</summary>
    public const float Width = 640, Height = 1136;

    /// <summary>Canvas units in one unit of the world.</summary>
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

    /// <summary>An object that covers the screen, measured in canvas units; a wider reference makes everything on it smaller.</summary>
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
