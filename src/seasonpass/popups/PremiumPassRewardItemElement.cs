using SkiaSharp;

namespace Zephra;

/// <summary>The picture of a reward and its number.</summary>
public sealed class PremiumPassRewardItemElement : Component
{
    /// <summary>The sizes of the glow and of the number, and the centre of the number, all as shares of the picture's size.</summary>
    const float Glow = 1.78f, Figures = 0.27f, FiguresX = 0.84f, FiguresY = 0.86f;

    /// <summary>The smallest font size of the number, in canvas units. Smaller numbers would be illegible.</summary>
    const float MinFigureSize = 22;

    public PremiumPassRewardItemElement(SceneObject on, RewardInfo reward, float middleX, float middleY, float size, bool isShining = true)
    {
        on.Put(new(reward.itemId) { this }, middleX - size / 2, middleY - size / 2, size, size);
        if (isShining)
            Owner.Picture("fx_glow", size * (1 - Glow) / 2, size * (1 - Glow) / 2, size * Glow,
                size * Glow).Color = SKColors.White.WithAlpha(160);
        Owner.Picture(reward.SmallPicture, 0, 0, size, size);
        Owner.Text("", size * FiguresX - size / 2, size * (FiguresY - 0.25f), size, size / 2, Math.Max(MinFigureSize, size * Figures),
            Tone.Ink).Text = $"{reward.count}";
    }
}
