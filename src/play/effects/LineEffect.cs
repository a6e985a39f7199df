using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A light that shoots along a whole row, or a column if it's rotated, and fades.</summary>
public sealed class LineEffect(string sprite) : Drawable, IFrame
{
    const float Seconds = 0.35f, Width = 0.42f;

    /// <summary>The part of the light's duration after which the light reaches the walls.</summary>
    const float Reaching = 0.2f;

    /// <summary>
    /// When a line is hit again while it's lit, its animation goes back to this part of its duration. Many hits make a steady glow, through
    /// which the numbers can be read.
    /// </summary>
    const float Again = 0.45f;

    static readonly List<LineEffect> lit = [];

    readonly Sprite? sprite = Sprites.Find(sprite);
    float age;

    /// <summary>Lights the line through a position. A line that is lit already stays lit for longer.</summary>
    public static void Shine(string item, Vector2 place, float rotation = 0)
    {
        foreach (var line in lit)
        {
            if (line.Owner.Name != item || line.Owner.Rotation != rotation) continue;
            var way = Vector2.Abs(place - line.Owner.WorldPosition);
            if ((rotation == 0 ? way.Y : way.X) > Width / 4) continue;
            line.age = Math.Min(line.age, Again * Seconds);
            return;
        }
        GameManager.Instance.ShowEffect(item, place, rotation);
    }

    protected override void OnEnabled()
    {
        age = 0;
        lit.Add(this);
    }

    protected override void OnDisabled() => lit.Remove(this);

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
        float part = age / Seconds, reach = Math.Min(1, part / Reaching), left = 1 - part, half = Width / 2 * left;
        sprite?.Draw(canvas, new(-back * reach, -half, ahead * reach, half), SKColors.White.WithAlpha((byte)(255 * left)));
    }
}
