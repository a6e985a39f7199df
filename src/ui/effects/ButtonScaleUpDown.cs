using System.Numerics;

namespace Zephra;

/// <summary>Enlarges an object while the component's own object is pressed, in place of the usual animation of buttons.</summary>
public sealed class ButtonScaleUpDown : Component, IPressable, IHoverable
{
    /// <summary>The object to enlarge. By default, it's the component's own object.</summary>
    public SceneObject? target { get; init; }

    public float scaleFactor { get; init; } = 1.1f;

    Vector2 originScale;
    bool isClick;

    SceneObject Target => target ?? Owner;

    protected override void OnCreated()
    {
        originScale = Target.Scale;
        Get<Button>()?.PressedScale = 1;
    }

    public void OnPress(Touch touch)
    {
        isClick = true;
        OnEnter();
    }

    public void OnRelease(Touch touch) => OnDisabled();

    public void OnEnter()
    {
        if (isClick) Target.Scale = originScale * scaleFactor;
    }

    public void OnExit()
    {
        if (isClick) Target.Scale = originScale;
    }

    protected override void OnDisabled()
    {
        OnExit();
        isClick = false;
    }
}
