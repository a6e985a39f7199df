/*
 * Scales a popup's root from a start size to full size and back to an end size, optionally with a
 * curtain and a fade. Both methods start these extras without waiting for them, so the returned
 * task follows the scaling alone. Settings are read at each call, so set them beforehand.
 */
using System.Numerics;

namespace QarthModule.Lumio;

/// <summary>Lets a popup grow when it appears and shrink when it disappears. The popup can also fade.</summary>
public sealed class ScaleAnimation(SceneObject root, Curtain? curtain = null) : Component, IPopupAnimation
{
    public float InCurtainAlpha { get; set; } = 0.75f;
    public float InCurtainDuration { get; set; } = 0.125f;
    public Vector2 InStartScale { get; set; }
    public float InDuration { get; set; } = 0.25f;
    public Ease InEaseType { get; set; } = Ease.OutBack;
    public bool InFadeRoot { get; set; }

    public Vector2 OutEndScale { get; set; }
    /// <summary>
    /// Shared by the curtain, the fade and the scaling; 0 unless it's set.
    /// </summary>
    public float OutDuration { get; set; }
    public Ease OutEaseType { get; set; } = Ease.Linear;
    public bool OutFadeRoot { get; set; }

    Fade Fade => FadeEffect.FadeOf(root);

    public Task AnimationIn()
    {
        // A scaling still running on the root could otherwise overwrite the start scale set below.
        Tween.Kill(root);
        curtain?.Fall(InCurtainAlpha, InCurtainDuration);
        if (InFadeRoot)
        {
            Fade.Alpha = 0;
            Fade.AlphaTo(1, InDuration);
        }
        root.Scale = InStartScale;
        return root.ScaleTo(Vector2.One, InDuration).Ease(InEaseType).Done();
    }

    public async Task AnimationOut()
    {
        curtain?.Rise(OutDuration);
        if (OutFadeRoot) _ = Fade.AlphaTo(0, OutDuration);
        await root.ScaleTo(OutEndScale, OutDuration).Ease(OutEaseType);
        if (OutFadeRoot) Fade.Alpha = 1; // the next time it may appear without a fade
    }
}
