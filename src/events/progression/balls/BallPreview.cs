using SkiaSharp;

namespace Zephra;

/// <summary>A ball in flight, breaking a block.</summary>
sealed class BallPreview
{
    const float Width = 448, Height = 312, Brick = 80, BrickHeight = 60;

    /// <summary>From the shot's end to the ball: middles and sizes of its trail.</summary>
    static readonly (float X, float Y, float Size)[] trail = [(314, 134, 34), (285, 153, 50), (249, 173, 74), (205, 191, 106),
        (136, 208, 178)];

    /// <summary>What flies out of the block.</summary>
    static readonly (float X, float Y, float Size)[] splinters =
    [
        (308, 62, 28), (328, 48, 36), (360, 46, 24), (382, 62, 28), (304, 100, 36), (384, 98, 24), (298, 134, 28),
        (330, 148, 36), (368, 140, 24), (398, 138, 28), (350, 178, 36), (388, 180, 24),
    ];

    readonly Picture[] balls, particles;

    public BallPreview(SceneObject body, float x, float y)
    {
        var frame = body.Put(new("preview") { new DarkFrame() }, x, y, Width, Height);
        var scene = frame.Put(new("scene") { new Clip(14) }, 4, 4, Width - 8, Height - 8);
        for (int i = 0; i < 12; i++)
        {
            int row = i / 6, column = i % 6;
            if (row == 1 && column == 4) continue;
            var brick = scene.Picture($"obj_brick_{2 + (column + row) % 5}", column * Brick - 20, row * BrickHeight - 8, Brick - 1,
                BrickHeight - 2);
            brick.Owner.Text("", 6, 4, Brick - 13, BrickHeight - 14, 27, Tone.Ink).SetNumber(72 - 10 * row - 4 * column);
        }
        for (int i = 0; i < 8; i++)
        {
            float size = 14.9f - 0.72f * i;
            scene.Picture("obj_guide", 379 - 4.9f * i - size / 2, 262 - 20 * i - size / 2, size, size).Color =
                SKColors.White.WithAlpha((byte)(235 - 20 * i));
        }
        scene.Picture("obj_shooter", 339, 241, 90, 90).Owner.Rotation = 12;
        particles = [.. splinters.Select(place => scene.Picture("particle_smile", place.X - place.Size / 2, place.Y - place.Size / 2,
            place.Size, place.Size))];
        scene.Picture("fx_spark", 303, 47, 74, 74);
        balls = [.. trail.Select((place, i) =>
        {
            var ball = scene.Picture("obj_ball", place.X - place.Size / 2, place.Y - place.Size / 2, place.Size, place.Size);
            ball.Color = SKColors.White.WithAlpha((byte)(i == trail.Length - 1 ? 255 : 40 + 30 * i));
            return ball;
        })];
    }

    public void Show(StarQuestInfo ball)
    {
        foreach (var picture in balls) picture.Name = ball.spriteName;
        foreach (var particle in particles)
            (particle.Name, particle.Color) =
                ball.particleName != "" ? (ball.particleName, SKColors.White) : ("fx_shard", Tone.Emerald.Base);
        _ = balls[^1].Owner.PunchScale(0.12f, 0.3f);
    }
}
