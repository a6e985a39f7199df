using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// Pieces of one sprite that fly out of the object's box, fall, turn and vanish. They start when the object is switched on. Of a pair of
/// numbers each piece takes its own one in between. Lengths are in the object's units, of which a sprite covers as many as on a screen
/// canvas; angles are degrees, 90 is up.
/// </summary>
public sealed class Particles : Drawable, IFrame
{
    /// <summary>Alive at one time in the whole world; further ones are left out.</summary>
    public const int Most = 300;

    const int Seed = 1;

    struct Piece
    {
        public Vector2 Place, Speed;
        public float Age, Life, Scale, Turn, Spin, Tumble;
        public SKColor Color;
    }

    static Random random = new(Seed);
    static int alive;

    Piece[] pieces = [];
    float age, due;
    bool isPouring;

    public Particles(string sprite)
    {
        Sprite = Sprites.Find(sprite);
        TakesPointer = false;
    }

    public Sprite? Sprite { get; set; }
    public SpriteBlend Blend { get; set; }

    /// <summary>Each piece takes one of them.</summary>
    public SKColor[] Colors { get; set; } = [SKColors.White];

    public bool PlaysWhenShown { get; set; } = true;

    /// <summary>Seconds; a stream without end plays until it's stopped.</summary>
    public float Duration { get; set; } = 0.5f;

    /// <summary>So many at the start.</summary>
    public int Burst { get; set; }

    /// <summary>So many a second after it.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds.</summary>
    public (float, float) Life { get; set; } = (0.5f, 0.5f);

    public (float, float) Direction { get; set; } = (0, 360);
    public (float, float) Speed { get; set; }

    /// <summary>What the speed downwards grows by in a second.</summary>
    public float Gravity { get; set; }

    /// <summary>How soon the air stops a piece: after 1 / Drag seconds it has lost two thirds of its speed.</summary>
    public float Drag { get; set; }

    /// <summary>Degrees a second in the plane of the screen.</summary>
    public (float, float) Spin { get; set; }

    /// <summary>Degrees a second out of that plane, as a leaf turns in the air.</summary>
    public (float, float) Tumble { get; set; }

    public (float, float) Scale { get; set; } = (1, 1);

    /// <summary>From the start until the last piece has gone.</summary>
    public bool IsPlaying { get; private set; }

    internal int Count { get; private set; }

    /// <summary>Called when the last piece has gone by itself.</summary>
    public Action? Finished { get; set; }

    protected internal override void OnEnabled()
    {
        if (PlaysWhenShown) Play();
    }

    protected internal override void OnDisabled() => Clear();

    /// <summary>Starts afresh.</summary>
    public void Play()
    {
        Clear();
        if (!IsOn) return;
        IsPlaying = isPouring = true;
        age = due = 0;
        for (int i = 0; i < Burst; i++) Throw();
    }

    /// <summary>Lets no more out. What flies already flies on.</summary>
    public void Stop() => isPouring = false;

    void Clear()
    {
        alive -= Count;
        Count = 0;
        IsPlaying = isPouring = false;
    }

    void Throw()
    {
        if (alive == Most) return;
        if (Count == pieces.Length) Array.Resize(ref pieces, Math.Max(8, Count * 2));
        alive++;
        var (sin, cos) = MathF.SinCos(Any(Direction) * MathF.PI / 180);
        pieces[Count++] = new()
        {
            Place = Owner.Corner + Owner.Size * new Vector2(random.NextSingle(), random.NextSingle()),
            Speed = new Vector2(cos, sin) * Any(Speed),
            Life = Any(Life),
            Scale = Any(Scale),
            Turn = Any((0, 360)),
            Spin = Any(Spin),
            Tumble = Any(Tumble),
            Color = Colors[random.Next(Colors.Length)],
        };
    }

    static float Any((float Least, float Most) range) => range.Least + (range.Most - range.Least) * random.NextSingle();

    public void OnFrame()
    {
        if (!IsPlaying) return;
        Fly(Clock.GameDelta);
        age += Clock.GameDelta;
        isPouring &= age < Duration;
        if (isPouring)
            for (due += Rate * Clock.GameDelta; due >= 1; due--) Throw();
        if (isPouring || Count > 0) return;
        IsPlaying = false;
        Finished.Call();
    }

    void Fly(float seconds)
    {
        int kept = 0;
        float slowed = MathF.Exp(-Drag * seconds);
        for (int i = 0; i < Count; i++)
        {
            ref var piece = ref pieces[i];
            piece.Age += seconds;
            if (piece.Age >= piece.Life) continue;
            piece.Speed = piece.Speed * slowed - new Vector2(0, Gravity * seconds);
            piece.Place += piece.Speed * seconds;
            piece.Turn += piece.Spin * seconds;
            pieces[kept++] = piece;
        }
        alive -= Count - kept;
        Count = kept;
    }

    protected internal override void Draw(SKCanvas canvas, SKRect box)
    {
        if (Sprite == null) return;
        var (width, height) = (Sprite.Width, Sprite.Height);
        for (int i = 0; i < Count; i++)
        {
            ref var piece = ref pieces[i];
            float lived = piece.Age / piece.Life, scale = piece.Scale * (1 - lived * lived * lived); // it shrinks mostly at the end
            canvas.Save();
            canvas.Translate(piece.Place.X, -piece.Place.Y);
            canvas.RotateDegrees(-piece.Turn);
            canvas.Scale(scale * MathF.Cos(piece.Tumble * piece.Age * MathF.PI / 180), scale);
            Sprite.Draw(canvas, new(-width / 2, -height / 2, width / 2, height / 2), piece.Color, Blend);
            canvas.Restore();
        }
    }

    /// <summary>Makes pictures come out the same each time.</summary>
    internal static void Reset() => random = new(Seed);
}
