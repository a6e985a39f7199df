namespace Zephra;

/// <summary>A broken block falls into what the player's ball skin brings along.</summary>
public sealed class BlockCrash2Effect(Particles pieces) : Component
{
    /// <summary>Canvas units, whatever the size of the picture.</summary>
    const float PieceWidth = 22;

    public void SetTexture(Sprite sprite)
    {
        float scale = PieceWidth / sprite.Width;
        pieces.Sprite = sprite;
        pieces.Scale = (0.7f * scale, 1.2f * scale);
        pieces.Play();
    }
}
