using SkiaSharp;

namespace Zephra;

/// <summary>Shows a ball that is shot again and again: it leaves the launcher, breaks a block and flies out of the picture.</summary>
sealed class BallPreview
{
    const float Width = 448, Height = 312, Brick = 80, BrickHeight = 60;

    // ---- Moments of a shot, in seconds from its beginning ----

    /// <summary>When the ball leaves the launcher.</summary>
    const float Leaves = 0.2f;

    /// <summary>When the ball strikes the block.</summary>
    const float Strikes = 0.45f;

    /// <summary>When the ball reaches the end of its trail, close to the viewer.</summary>
    const float IsNear = 1;

    /// <summary>When the ball is out of the picture.</summary>
    const float HasGone = 1.4f;

    /// <summary>When the next shot begins.</summary>
    const float Every = 1.6f;

    /// <summary>How long a new block takes to grow to its size.</summary>
    const float GrowSeconds = 0.12f;

    // ---- Places, by their middle and size, in canvas units from the picture's upper left corner ----

    /// <summary>The ball in the launcher.</summary>
    static readonly Place start = new(373, 236, 22);

    /// <summary>The ball as it strikes the block.</summary>
    static readonly Place target = new(340, 81, 28);

    /// <summary>The ball beyond the picture's left edge.</summary>
    static readonly Place end = new(-170, 232, 330);

    /// <summary>The ball's places after it has struck the block.</summary>
    static readonly Place[] trail = [new(314, 134, 34), new(285, 153, 50), new(249, 173, 74), new(205, 191, 106), new(136, 208, 178)];

    /// <summary>Where the splinters of the block fly.</summary>
    static readonly Place[] splinters =
    [
        new(308, 62, 28), new(328, 48, 36), new(360, 46, 24), new(382, 62, 28), new(304, 100, 36), new(384, 98, 24), new(298, 134, 28),
        new(330, 148, 36), new(368, 140, 24), new(398, 138, 28), new(350, 178, 36), new(388, 180, 24),
    ];

    static readonly Place flash = new(340, 84, 74);

    readonly SceneObject scene, block;
    readonly Picture[] balls, particles;
    readonly Picture spark;

    readonly record struct Place(float X, float Y, float Size)
    {
        public Place Towards(Place other, float part) =>
            new(float.Lerp(X, other.X, part), float.Lerp(Y, other.Y, part), float.Lerp(Size, other.Size, part));
    }

    public BallPreview(SceneObject body, float x, float y)
    {
        var frame = body.Put(new("preview") { new DarkFrame() }, x, y, Width, Height);
        scene = frame.Put(new("scene") { new Clip(14) }, 4, 4, Width - 8, Height - 8);
        var bricks = Enumerable.Range(0, 12).Select(i => AddBrick(i / 6, i % 6)).ToArray();
        block = bricks[10];
        for (int i = 0; i < 8; i++)
        {
            float size = 14.9f - 0.72f * i;
            scene.Picture("obj_guide", 379 - 4.9f * i - size / 2, 262 - 20 * i - size / 2, size, size).Color =
                SKColors.White.WithAlpha((byte)(235 - 20 * i));
        }
        scene.Picture("obj_shooter", 339, 241, 90, 90).Owner.Rotation = 12;
        particles = [.. splinters.Select(_ => scene.Picture("particle_smile", 0, 0, 0, 0))];
        spark = scene.Picture("fx_spark", 0, 0, 0, 0);
        balls = [.. trail.Select(_ => scene.Picture("obj_ball", 0, 0, 0, 0))];
    }

    SceneObject AddBrick(int row, int column)
    {
        var brick = scene.Picture($"obj_brick_{2 + (column + row) % 5}", column * Brick - 20, row * BrickHeight - 8, Brick - 1,
            BrickHeight - 2).Owner;
        brick.Text("", 6, 4, Brick - 13, BrickHeight - 14, 27, Tone.Ink).SetNumber(72 - 10 * row - 4 * column);
        return brick;
    }

    public void Show(StarQuestInfo ball)
    {
        foreach (var picture in balls) picture.Name = ball.spriteName;
        foreach (var particle in particles)
            (particle.Name, particle.Color) =
                ball.particleName != "" ? (ball.particleName, SKColors.White) : ("fx_shard", Tone.Emerald.Base);
        Stop();
        Tween.Number(0, Every, Every, ShowMoment).Ease(Ease.Linear).Repeat().On(scene).Id(this);
    }

    public void Stop() => Tween.Kill(this);

    void ShowMoment(float seconds)
    {
        block.Active = seconds < Strikes;
        block.Scale = new(Math.Min(1, seconds / GrowSeconds));
        float flown = Part(seconds, Strikes, IsNear), left = 1 - Part(seconds, IsNear, HasGone);
        Put(spark, target.Towards(flash, Math.Min(1, 4 * flown)), seconds < Strikes ? 0 : left);
        for (int i = 0; i < particles.Length; i++)
            Put(particles[i], target.Towards(splinters[i], Ease.OutCubic.At(flown) + 0.3f * (1 - left)), seconds < Strikes ? 0 : left);
        float way = flown * trail.Length;
        for (int i = 0; i < trail.Length - 1; i++) Put(balls[i], trail[i], way > i + 1 ? left * (40 + 30 * i) / 255 : 0);
        Put(balls[^1], BallAt(seconds, way), seconds < HasGone ? 1 : 0);
    }

    static Place BallAt(float seconds, float way)
    {
        if (seconds < Strikes) return start.Towards(target, Part(seconds, Leaves, Strikes));
        if (seconds >= IsNear) return trail[^1].Towards(end, Part(seconds, IsNear, HasGone));
        int last = (int)way;
        return (last == 0 ? target : trail[last - 1]).Towards(trail[last], way - last);
    }

    /// <summary>Returns how much of the time between two moments is over, from 0 to 1.</summary>
    static float Part(float seconds, float from, float to) => Math.Clamp((seconds - from) / (to - from), 0, 1);

    void Put(Picture picture, Place place, float alpha)
    {
        scene.Put(picture.Owner, place.X - place.Size / 2, place.Y - place.Size / 2, place.Size, place.Size);
        picture.Color = picture.Color.WithAlpha((byte)(255 * alpha));
    }
}
