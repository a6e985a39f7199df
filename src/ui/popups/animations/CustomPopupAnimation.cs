using System.Numerics;

namespace Zephra;

/// <summary>
/// Lets a popup appear at once with a small bounce, and disappear at once: for popups that the player opens in the middle of
/// something.
/// </summary>
public sealed class CustomPopupAnimation(SceneObject target, Curtain? curtain = null) : Component, IPopupAnimation
{
    const float CurtainAlpha = 0.74f;

    Vector2 originalScale;

    /// <summary>Whether the popup waits until the screen is dark.</summary>
    public bool isWaitBgAni { get; init; }

    /// <summary>How many seconds it takes to darken the screen.</summary>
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
