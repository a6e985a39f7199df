using SkiaSharp;

namespace Zephra;

/// <summary>
/// The base of popups that celebrate something on the season pass, which stays visible behind them. A tap anywhere closes them, unless they
/// close by themselves. Their answer is true.
/// </summary>
public abstract class PremiumPassLightPopup : BasePopupHandler<bool>
{
    const float CurtainAlpha = 0.9f, RaysSize = 1178, OuterGlowSize = 1413, InnerGlowSize = 618;

    readonly SceneObject tapToContinue;

    protected PremiumPassLightPopup(float middleY, bool goesOnByItself = false)
    {
        Body = Look.Popup(this, goesOnByItself ? null : _ => GoOn());
        Get<ScaleAnimation>()!.InCurtainAlpha = CurtainAlpha;
        Glow(middleY, OuterGlowSize, new(0x60E078BE));
        Celebration = new(Body, 320, middleY, RaysSize);
        Glow(middleY, InnerGlowSize, new(0x5CFFD2A0));
        tapToContinue = Body.Text("Tap to continue", 60, 988, 520, 44, 26, Tone.Mute).Owner;
        tapToContinue.Active = false;
    }

    public override bool KeepsView => true;

    protected SceneObject Body { get; }
    protected Celebration Celebration { get; }

    void Glow(float middleY, float size, SKColor color)
    {
        var glow = Body.Picture("fx_glow", 320 - size / 2, middleY - size / 2, size, size);
        glow.Blend = SpriteBlend.Add;
        glow.Color = color;
    }

    /// <summary>Sets whether a tap closes the popup. During the animation it doesn't, so that the player sees all of it.</summary>
    protected void AllowTap(bool isAllowed) => tapToContinue.Active = isAllowed;

    void GoOn()
    {
        if (tapToContinue.Active) Answer(true);
    }

    public override void OnEscape() => Answer(true);
}
