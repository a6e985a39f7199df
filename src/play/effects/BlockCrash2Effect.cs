namespace Zephra;

/// A block bursts into what the player's ball skin brings along.
public sealed class BlockCrash2Effect : Component
{
    /// Canvas units, whatever the size of the picture.
    const float PieceWidth = 22;

    readonly Particles pieces;

    BlockCrash2Effect(Particles pieces) => this.pieces = pieces;

    public static SceneObject Build()
    {
        var made = new SceneObject("crash", 44, 30);
        made.Scale = new(1 / Canvas.PerUnit);
        var effect = new BlockCrash2Effect(new("fx_spark")
        {
            PlaysWhenShown = false, Burst = 8, Life = (0.4f, 0.6f), Speed = (80, 260), Drag = 1.5f, Gravity = 700, Spin = (-360, 360),
            Finished = () => Pool.Abandon(made),
        });
        made.Add(effect.pieces);
        made.Add(effect);
        return made;
    }

    public void SetTexture(Sprite sprite)
    {
        float scale = PieceWidth / sprite.Width;
        pieces.Sprite = sprite;
        pieces.Scale = (0.7f * scale, 1.2f * scale);
        pieces.Play();
    }
}
