using SkiaSharp;

namespace Zephra;

/// A block bursts into torn card of one colour, with a spark.
public sealed class BlockCrashEffect : Component
{
    /// By colour step: the colour itself, a lit and a shaded piece.
    static readonly SKColor[][] Colors = Array.ConvertAll<uint, SKColor[]>(
        [0xFFFDA203, 0xFF51BF00, 0xFF0084FF, 0xFFA800E6, 0xFFEA286D, 0xFFFF5B1B], color => Tones(new(color)));

    readonly Particles shards, spark = new("fx_spark")
    {
        PlaysWhenShown = false, Burst = 1, Life = (0.25f, 0.25f), Scale = (1, 1.3f), Spin = (-90, 90), Blend = SpriteBlend.Add,
    };

    BlockCrashEffect(Particles shards) => this.shards = shards;

    public static SceneObject Build(int pieces, float speed)
    {
        var made = new SceneObject("crash", 44, 30);
        made.Scale = new(1 / Canvas.PerUnit);
        var effect = new BlockCrashEffect(new("fx_shard")
        {
            PlaysWhenShown = false, Burst = pieces, Life = (0.35f, 0.5f), Speed = (0.3f * speed, speed), Drag = 1.5f, Gravity = 800,
            Spin = (-540, 540), Tumble = (180, 540), Scale = (0.6f, 1.1f), Finished = () => Pool.Abandon(made),
        });
        made.Add(effect.shards);
        made.Add(effect.spark);
        made.Add(effect);
        return made;
    }

    static SKColor[] Tones(SKColor color) => [color, Mix(color, 255, 0.35f), Mix(color, 0, 0.2f)];

    static SKColor Mix(SKColor color, byte other, float part)
    {
        return new(Channel(color.Red), Channel(color.Green), Channel(color.Blue));
        byte Channel(byte value) => (byte)float.Lerp(value, other, part);
    }

    /// Colour steps are 1 to 6.
    public void SetColor(int step)
    {
        shards.Colors = Colors[step - 1];
        shards.Play();
        spark.Play();
    }
}
