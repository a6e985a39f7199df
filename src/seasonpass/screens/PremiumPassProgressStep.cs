using SkiaSharp;

namespace Zephra;

/// <summary>A step of the track: its number in the middle, the free reward on the left and the premium one on the right.</summary>
public sealed class PremiumPassProgressStep : Component
{
    const float LightSeconds = 0.6f;

    readonly StepBackground background = new();
    readonly Picture tierImage, light;
    readonly Label tierText;
    readonly SeasonPassTier tierNumber;
    readonly PremiumPassProgressFrame free, premium;
    SeasonStepInfo step = null!;

    public PremiumPassProgressStep(PremiumPassTrack track)
    {
        new SceneObject(nameof(PremiumPassProgressStep), Canvas.Width, PremiumPassPopup.NormalRewardLineHeight) { background, this };
        free = new(track, Owner, 54, 20);
        premium = new(track, Owner, 378, 20);
        var tier = Owner.PictureButton("tier", "img_tier", 282, 62, 76, 79, _ => track.ExplainTier(step)).Owner;
        tierImage = tier.Get<Picture>()!;
        tierText = tier.Text("", 0, 10, 76, 50, 31, Tone.Gold);
        tier.Add(tierNumber = new(tierText));
        light = Owner.Picture("fx_beam", 0, 0, Canvas.Width, PremiumPassPopup.NormalRewardLineHeight);
        light.Blend = SpriteBlend.Add;
        light.Owner.Active = false;
    }

    public void Show(SeasonStepInfo step, PremiumPassTheme theme, bool isOpen, bool isPremiumOpen)
    {
        this.step = step;
        background.Show(theme, PremiumPassTrack.TopOf(step.StepIndex), isOpen);
        tierImage.Name = step.StepIndex == 0 ? "img_tier_first" : isOpen ? "img_tier" : "img_tier_locked";
        tierNumber.Init(step.StepIndex);
        tierText.Enabled = step.StepIndex > 0;
        tierText.Style = tierText.Style with { Outline = (isOpen ? Tone.Gold : Tone.Mute).Deep };
        free.Show(step.Free, theme, isOpen);
        premium.Show(step.Premium, theme, isPremiumOpen);
    }

    /// <summary>Lights up the background. The rewards change only when the step is shown as open.</summary>
    public void LightUp() => background.LightUp();

    /// <summary>Lets a light flash over the step.</summary>
    public void Flash()
    {
        light.Owner.Active = true;
        light.Color = SKColors.White;
        light.AlphaTo(0, LightSeconds).Then(() => light.Owner.Active = false);
    }
}
