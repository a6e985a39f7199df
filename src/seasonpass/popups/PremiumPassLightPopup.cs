using SkiaSharp;

namespace Zephra;

/// Something was won on the pass, which shines through the curtain. A tap anywhere goes on, and answers true.
public abstract class PremiumPassLightPopup : BasePopupHandler<bool>
{
    const float CurtainAlpha = 0.9f, RaysSize = 1178, GlowSize = 618;

    protected PremiumPassLightPopup(float middleY, bool goesOnByItself = false)
    {
        Body = Look.Popup(this, goesOnByItself ? null : _ => Answer(true));
        Get<ScaleAnimation>()!.InCurtainAlpha = CurtainAlpha;
        Celebration = new(Body, 320, middleY, RaysSize);
        Body.Picture("fx_glow", 320 - GlowSize / 2, middleY - GlowSize / 2, GlowSize, GlowSize).Color = SKColors.White.WithAlpha(92);
        if (!goesOnByItself) Body.Text("Tap to continue", 60, 988, 520, 44, 26, Tone.Mute);
    }

    public override bool KeepsView => true;

    protected SceneObject Body { get; }
    protected Celebration Celebration { get; }

    public override void OnEscape() => Answer(true);
}
