using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// Emits particles from the object's box: copies of one sprite that fly, fall, turn and vanish. By default, this begins when the object is
/// switched on. A pair of numbers is a range, from which each particle gets a random value. Lengths are in canvas units: an object that
/// isn't part of a <see cref="Canvas.Screen"/> needs a scale of 1 / <see cref="Canvas.PerUnit"/>. Angles are in degrees; 90 is up.
/// </summary>
public sealed class Particles : Drawable, IFrame
{
    /// <summary>The highest number of particles at a time, of all emitters together. Further ones aren't emitted.</summary>
    public const int MaxAlive = 300;

    const int Seed = 1;

    struct Particle
    {
        public Vector2 Position, Speed;
        public float Age, Life, Scale, Turn, Spin, Tumble;
        public SKColor Color;
    }

    static Random random = new(Seed);
    static int alive;

    Particle[] particles = [];
    float age, due;
    bool isEmitting;

    public Particles(string sprite)
    {
        Sprite = Sprites.Find(sprite);
        TakesPointer = false;
    }

    public Sprite? Sprite { get; set; }
    public SpriteBlend Blend { get; set; }

    /// <summary>Each particle gets a random one of these colours.</summary>
    public SKColor[] Colors { get; set; } = [SKColors.White];

    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>
    /// The time for which particles are emitted, in seconds. If it's infinite, they're emitted until <see cref="Stop"/> is called.
    /// </summary>
    public float Duration { get; set; } = 0.5f;

    /// <summary>The number of particles emitted at the start.</summary>
    public int Burst { get; set; }

    /// <summary>The number of particles emitted per second after the burst.</summary>
    public float Rate { get; set; }

    /// <summary>The lifetime of a particle, in seconds.</summary>
    public (float, float) Life { get; set; } = (0.5f, 0.5f);

    public (float, float) Direction { get; set; } = (0, 360);
    public (float, float) Speed { get; set; }

    /// <summary>The acceleration downwards, in units per second squared.</summary>
    public float Gravity { get; set; }

    /// <summary>The air resistance: after 1 / Drag seconds, a particle has lost about two thirds of its speed.</summary>
    public float Drag { get; set; }

    /// <summary>The speed at which a particle rotates in the plane of the screen, in degrees per second.</summary>
    public (float, float) Spin { get; set; }

    /// <summary>The speed at which a particle rotates out of the screen's plane, like a falling leaf, in degrees per second.</summary>
    public (float, float) Tumble { get; set; }

    public (float, float) Scale { get; set; } = (1, 1);

    /// <summary>Whether there are particles, or more will be emitted.</summary>
    public bool IsPlaying { get; private set; }

    internal int Count { get; private set; }

    /// <summary>Called when the last particle has gone, unless the object was switched off before.</summary>
    public Action? Finished { get; set; }

    protected internal override void OnEnabled()
    {
        if (PlaysWhenShown) Play();
    }

    protected internal override void OnDisabled() => Clear();

    /// <summary>Removes all particles and starts from the beginning.</summary>
    public void Play()
    {
        Clear();
        if (!IsOn) return;
        IsPlaying = isEmitting = true;
        age = due = 0;
        for (int i = 0; i < Burst; i++) Emit();
    }

    /// <summary>Emits no more particles. Those that exist fly on.</summary>
    public void Stop() => isEmitting = false;

    void Clear()
    {
        alive -= Count;
        Count = 0;
        IsPlaying = isEmitting = false;
    }

    void Emit()
    {
        if (alive == MaxAlive) return;
        if (Count == particles.Length) Array.Resize(ref particles, Math.Max(8, Count * 2));
        alive++;
        var (sin, cos) = MathF.SinCos(Any(Direction) * MathF.PI / 180);
        particles[Count++] = new()
        {
            Position = Owner.Corner + Owner.Size * new Vector2(random.NextSingle(), random.NextSingle()),
            Speed = new Vector2(cos, sin) * Any(Speed),
            Life = Any(Life),
            Scale = Any(Scale),
            Turn = Any((0, 360)),
            Spin = Any(Spin),
            Tumble = Any(Tumble),
            Color = Colors[random.Next(Colors.Length)],
        };
    }

    static float Any((float Min, float Max) range) => range.Min + (range.Max - range.Min) * random.NextSingle();

    public void OnFrame()
    {
        if (!IsPlaying) return;
        Fly(Clock.GameDelta);
        age += Clock.GameDelta;
        isEmitting &= age < Duration;
        if (isEmitting)
            for (due += Rate * Clock.GameDelta; due >= 1; due--) Emit();
        if (isEmitting || Count > 0) return;
        IsPlaying = false;
        Finished.Call();
    }

    void Fly(float seconds)
    {
        int kept = 0;
        float slowed = MathF.Exp(-Drag * seconds);
        for (int i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life) continue;
            particle.Speed = particle.Speed * slowed - new Vector2(0, Gravity * seconds);
            particle.Position += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
            particles[kept++] = particle;
        }
        alive -= Count - kept;
        Count = kept;
    }

    protected internal override int? Fingerprint => Count == 0 ? 0 : null;

    protected internal override void Draw(SKCanvas canvas, SKRect box)
    {
        if (Sprite == null) return;
        var (width, height) = (Sprite.Width, Sprite.Height);
        for (int i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            // The particle shrinks mostly at the end of its life.
            float lived = particle.Age / particle.Life, scale = particle.Scale * (1 - lived * lived * lived);
            canvas.Save();
            canvas.Translate(particle.Position.X, -particle.Position.Y);
            canvas.RotateDegrees(-particle.Turn);
            canvas.Scale(scale * MathF.Cos(particle.Tumble * particle.Age * MathF.PI / 180), scale);
            Sprite.Draw(canvas, new(-width / 2, -height / 2, width / 2, height / 2), particle.Color, Blend);
            canvas.Restore();
        }
    }

    /// <summary>Restarts the random numbers, so that particles fly the same way in each test.</summary>
    internal static void Reset() => random = new(Seed);
}
