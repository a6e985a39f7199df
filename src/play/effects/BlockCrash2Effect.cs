namespace Zephra;

/// <summary>A block that breaks into the pieces of the player's ball skin.</summary>
public sealed class BlockCrash2Effect(Particles pieces) : Component
{
    /// <summary>The width of a piece in canvas units, whatever the size of its sprite.</summary>
    const float PieceWidth = 22;

    public void SetTexture(Sprite sprite)
    {
        float scale = PieceWidth / sprite.Width;
        pieces.Sprite = sprite;
        pieces.Scale = (0.7f * scale, 1.2f * scale);
        pieces.Play();
    }
}
