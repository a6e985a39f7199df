using SkiaSharp;

namespace Zephra;

/// <summary>A prize and how many of it.</summary>
public sealed class PremiumPassRewardItemElement : Component
{
    /// <summary>Parts of its size: the glow around it, the figures, and where their middle is.</summary>
    const float Glow = 1.78f, Figures = 0.27f, FiguresX = 0.84f, FiguresY = 0.86f;

    /// <summary>They stay legible on small prizes.</summary>
    const float LeastFigures = 22;

    public PremiumPassRewardItemElement(SceneObject on, RewardInfo reward, float middleX, float middleY, float size, bool isShining = true)
    {
        on.Put(new(reward.itemId) { this }, middleX - size / 2, middleY - size / 2, size, size);
        if (isShining)
            Owner.Picture("fx_glow", size * (1 - Glow) / 2, size * (1 - Glow) / 2, size * Glow,
                size * Glow).Color = SKColors.White.WithAlpha(160);
        Owner.Picture(reward.SmallPicture, 0, 0, size, size);
        Owner.Text("", size * FiguresX - size / 2, size * (FiguresY - 0.25f), size, size / 2, Math.Max(LeastFigures, size * Figures),
            Tone.Ink).Text = $"{reward.count}";
    }
}
