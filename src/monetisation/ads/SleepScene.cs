/*
 * Builds a still night picture once, then AdScene calls Move with the passed share of the time to
 * make the cub breathe and its dream rise. Move computes each position from that share alone, so
 * skipped frames do no harm.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>The scene of an interstitial ad: the cub takes a nap between two levels.</summary>
sealed class SleepScene : AdScene
{
    const float Seconds = 4, BreathSeconds = 3;

    const float Breath = 0.03f, DreamRise = 12;

    /// <summary>The y coordinate of the ground on which the cub lies.</summary>
    const float Ground = 743;

    static readonly SKColor moonlight = new(0xFFC9BAF2), farAway = SKColors.White.WithAlpha(56), star = SKColors.White.WithAlpha(217);

    readonly SceneObject cub;
    readonly Picture dream;
    /// <summary>
    /// The dream's starting height. Move adds the rise to this, since adding it to the current
    /// offset would pile up.
    /// </summary>
    readonly float dreamHeight;

    public SleepScene() : base(Sky.Race, Seconds, "The wind is taking a breath.", "On we go in a moment")
    {
        Glow(new(0x80FFD2A0), 204, -92, 563);
        Scene.Picture("img_moon", 398, 102, 175, 175);
        foreach (var (x, y, size) in new[] { (83, 117, 26), (202, 222, 16), (320, 86, 19), (580, 320, 19), (51, 350, 19), (373, 313, 14) })
            Scene.Picture("fx_spark", x, y, size, size).Color = star;
        Cloud(4, 256, 173, 12, farAway);
        Cloud(469, 403, 194, 16, farAway);
        Glow(new(0x80A873FF), -128, 162, 896);
        Scene.Picture("img_pinwheel_stick", 514, 562, 24, 176);
        Scene.Picture("img_pinwheel", 454, 498, 144, 144).Owner.Rotation = -12;
        // A wind of 1 keeps this cloud almost still; 0 would make it vanish, because Cloud uses
        // the sign as the horizontal scale.
        Cloud(21, 557, 594, 1, moonlight);
        Kite(88, 678, 64, 62);
        cub = Scene.Picture("cha_sleep", 112, 467, 413, 289).Owner;
        dream = Scene.Picture("img_sleep", 122, 350, 120, 120);
        dreamHeight = dream.Owner.Offset.Y;
        Cloud(-23, 759, 238, 8, moonlight);
        Cloud(416, 760, 248, -8, moonlight);
    }

    protected override void Move(float passed)
    {
        // Four seconds hold 1 1/3 breaths. The breath swells from 0 to 0.03 at half a phase and
        // back, while the rise climbs from 0 to 1 and restarts.
        float phase = passed * Seconds / BreathSeconds, breath = Breath * (1 - MathF.Cos(phase * MathF.Tau)) / 2, rise = phase % 1;
        cub.Scale = new(1, 1 + breath);
        // Half the stretched height above the ground, so that the lower edge stays put while the
        // cub grows upwards.
        cub.Offset = cub.Offset with { Y = cub.Height * (1 + breath) / 2 - Ground };
        dream.Owner.Offset = dream.Owner.Offset with { Y = dreamHeight + DreamRise * rise };
        // Alpha starts at 180, peaks at 255 when the rise is 0.25, and is 0 from 0.75 on, which
        // hides the jump back down.
        dream.Color = SKColors.White.WithAlpha((byte)(255 * MathF.Sin(MathF.PI * Math.Min(1, rise + 0.25f))));
    }
}
