namespace Zephra;

/// <summary>An effect that moves whenever it's shown, and then returns to the pool.</summary>
public sealed class MovingEffect(Func<SceneObject, Tween> move) : Component
{
    Tween? moving;

    protected override void OnEnabled() => moving = move(Owner).Then(() => Pool.Abandon(Owner));
    protected override void OnDisabled() => moving?.Kill();
}
