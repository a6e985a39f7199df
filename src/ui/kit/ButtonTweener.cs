using System.Numerics;

namespace QarthPlatform.Trovan.Kit;

/// <summary>Lets a button bounce when it's pressed, in place of the usual animation of buttons.</summary>
public sealed class ButtonTweener : Component, IPressable
{
    const float PressedScale = 0.94f, Amplitude = 1.2f, SwingSeconds = 0.15f;

    /// <summary>The scale below which a button counts as hidden: a press shows it at full size.</summary>
    const float MinScale = 0.1f;

    Vector2 originScale, onUpScale;
    bool internalTweenInProgress;

    /// <summary>The duration of the animation in seconds. 0 changes the size at once.</summary>
    public float tweenDuration { get; init; } = 1.3f;

    Vector2 onDownScale => onUpScale * PressedScale;

    protected override void OnCreated()
    {
        originScale = onUpScale = Owner.Scale;
        if (originScale.X < MinScale || originScale.Y < MinScale) onUpScale = Vector2.One;
        Get<Button>()?.PressedScale = 1;
    }

    public void ChangeScale(float targetScale) => Owner.Scale = onUpScale = originScale * targetScale;

    public void OnPress(Touch touch)
    {
        Finish();
        Owner.Scale = onUpScale;
        Spring(onDownScale);
    }

    public void OnRelease(Touch touch)
    {
        Finish();
        Spring(onUpScale);
    }

    /// <summary>Ends the button's bounce, if there is one, together with the bounces of all buttons with the same name.</summary>
    void Finish()
    {
        if (internalTweenInProgress) Tween.Complete(Owner.Name);
    }

    void Spring(Vector2 scale)
    {
        if (tweenDuration <= 0)
        {
            Owner.Scale = scale;
            return;
        }
        internalTweenInProgress = true;
        Owner.ScaleTo(scale, tweenDuration).Ease(Ease.OutElastic(Amplitude, SwingSeconds / tweenDuration)).Id(Owner.Name)
            .Then(() => internalTweenInProgress = false);
    }

    protected override void OnDisabled()
    {
        if (!internalTweenInProgress) return;
        Tween.Kill(Owner);
        internalTweenInProgress = false;
        Owner.Scale = onUpScale;
    }
}
