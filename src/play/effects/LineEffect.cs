using SkiaSharp;

namespace Zephra;

/// A light that shoots along a whole row, or a column when it's turned, and fades.
public sealed class LineEffect(string sprite) : Drawable, IFrame
{
    const float Seconds = 0.35f, Width = 0.42f;

    /// The part of its time in which it reaches the walls.
    const float Reaching = 0.25f;

    readonly Sprite? sprite = Sprites.Find(sprite);
    float age;

    protected override void OnEnabled() => age = 0;

    public void OnFrame()
    {
        age += Clock.GameDelta;
        if (age >= Seconds) Pool.Abandon(Owner);
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        var place = Owner.WorldPosition;
        var (back, ahead) = Owner.Rotation == 0
            ? (place.X + Board.Side, Board.Side - place.X)
            : (place.Y - Board.Ground, Board.Ceiling - place.Y);
        float part = age / Seconds, reach = Math.Min(1, part / Reaching), half = Width / 2 * (1 - part * part);
        sprite?.Draw(canvas, new(-back * reach, -half, ahead * reach, half), SKColors.White.WithAlpha((byte)(255 * (1 - part * part))));
    }
}
