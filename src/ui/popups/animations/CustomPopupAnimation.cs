using System.Numerics;

namespace Zephra;

/// <summary>For popups that the player has called for: they are there at once, with a little pop, and go at once.</summary>
public sealed class CustomPopupAnimation(SceneObject target, Curtain? curtain = null) : Component, IPopupAnimation
{
    const float CurtainAlpha = 0.74f;

    Vector2 originalScale;

    /// <summary>The popup comes only when the curtain has fallen.</summary>
    public bool isWaitBgAni { get; init; }

    /// <summary>Seconds in which the curtain falls.</summary>
    public float bgAniTime { get; init; } = 0.1f;

    protected override void OnCreated() => originalScale = target.Scale;

    public Task AnimationIn()
    {
        Tween.Kill(this);
        target.Active = false;
        curtain?.Fall(CurtainAlpha, bgAniTime);
        var pop = new Sequence();
        if (curtain != null && isWaitBgAni) pop.Wait(bgAniTime);
        return pop
            .Append(target.ScaleTo(1.02f * originalScale, 0.12f).Ease(Ease.OutQuart).First(() => target.Active = true))
            .Append(target.ScaleTo(0.99f * originalScale, 0.08f).Ease(Ease.OutQuart))
            .Append(target.ScaleTo(originalScale, 0.05f))
            .Id(this).Done();
    }

    public Task AnimationOut()
    {
        curtain?.Rise();
        return Task.CompletedTask;
    }

    public Task AnimateShow(Action? onComplete = null) => AnimationIn().Then(onComplete);
    public Task AnimateClose(Action? onComplete = null) => AnimationOut().Then(onComplete);
}
