using System.Numerics;

namespace Zephra;

/// <summary>Lets a popup appear at once with a small bounce, and disappear at once.</summary>
public sealed class CustomScaleAnimation(SceneObject _root) : Component, IPopupAnimation
{
    readonly Vector2 originScale = _root.Scale;

    public Task AnimationIn()
    {
        Tween.Kill(_root);
        _root.Scale = originScale;
        return new Sequence()
            .Append(_root.ScaleTo(originScale * 1.015f, 0.16f).Ease(Ease.OutSine))
            .Append(_root.ScaleTo(originScale * 0.995f, 0.08f).Ease(Ease.OutSine))
            .Append(_root.ScaleTo(originScale, 0.06f).Ease(Ease.OutSine))
            .On(_root).Done();
    }

    public Task AnimationOut() => Task.CompletedTask;
}
