using SkiaSharp;

namespace Zephra;

/// <summary>A block that breaks into scraps of cardboard in its colour.</summary>
public sealed class BlockCrashEffect(Particles shards) : Component
{
    /// <summary>
    /// The colours of the pieces for each of the six colours that a block can have: the same colour, a lighter and a darker one.
    /// </summary>
    static readonly SKColor[][] colors = Array.ConvertAll<uint, SKColor[]>(
        [0xFFFDA203, 0xFF51BF00, 0xFF0084FF, 0xFFA800E6, 0xFFEA286D, 0xFFFF5B1B], color => Tones(new(color)));

    static SKColor[] Tones(SKColor color) => [color, Mix(color, 255, 0.35f), Mix(color, 0, 0.2f)];

    static SKColor Mix(SKColor color, byte other, float part)
    {
        return new(Channel(color.Red), Channel(color.Green), Channel(color.Blue));
        byte Channel(byte value) => (byte)float.Lerp(value, other, part);
    }

    /// <summary>Plays the effect in the colour with this number, from 1 to 6.</summary>
    public void SetColor(int step) => Play(colors[step - 1]);

    /// <summary>Plays the effect in the colour of the weekend adventure's current stage.</summary>
    public void SetColor() => Play(Tones(SKColor.Parse(CustomAdventureManager.GetEffectColor())));

    void Play(SKColor[] tones)
    {
        shards.Colors = tones;
        shards.Play();
    }
}
