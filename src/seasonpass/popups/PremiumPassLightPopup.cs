using SkiaSharp;

namespace Zephra;

/// <summary>
/// The base of popups that celebrate something on the season pass, which stays visible behind them. A tap anywhere closes them, unless they
/// close by themselves. Their answer is true.
/// </summary>
public abstract class PremiumPassLightPopup : BasePopupHandler<bool>
{
    const float CurtainAlpha = 0.9f, RaysSize = 1178, EveningSize = 1413, GlowSize = 618;

    readonly SceneObject goOn;

    protected PremiumPassLightPopup(float middleY, bool goesOnByItself = false)
    {
        Body = Look.Popup(this, goesOnByItself ? null : _ => GoOn());
        Get<ScaleAnimation>()!.InCurtainAlpha = CurtainAlpha;
        Glow(middleY, EveningSize, new(0x60E078BE));
        Celebration = new(Body, 320, middleY, RaysSize);
        Glow(middleY, GlowSize, new(0x5CFFD2A0));
        goOn = Body.Text("Tap to continue", 60, 988, 520, 44, 26, Tone.Mute).Owner;
        goOn.Active = false;
    }

    void Glow(float middleY, float size, SKColor color)
    {
        var glow = Body.Picture("fx_glow", 320 - size / 2, middleY - size / 2, size, size);
        (glow.Color, glow.Blend) = (color, SpriteBlend.Add);
    }

    /// <summary>Sets whether a tap closes the popup. It does so only after the animation, so that the player sees all of it.</summary>
    protected void LetGo(bool canGo) => goOn.Active = canGo;

    void GoOn()
    {
        if (goOn.Active) Answer(true);
    }

    public override bool KeepsView => true;

    protected SceneObject Body { get; }
    protected Celebration Celebration { get; }

    public override void OnEscape() => Answer(true);
}
