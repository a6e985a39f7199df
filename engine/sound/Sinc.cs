using System.Runtime.Intrinsics;

namespace Zephra.Engine;

/// <summary>Interpolates between samples with a sinc filter. It keeps the high frequencies, without which bells would sound dull.</summary>
static class Sinc
{
    public const int Taps = 16;

    /// <summary>The filter begins this many samples before the requested position, rounded down.</summary>
    public const int Before = Taps / 2 - 1;

    /// <summary>
    /// The number of positions between two samples for which there are weights. A sound of 44100 Hz in a mix of 48000 Hz moves by 147/160
    /// sample at a time, which always falls on one of them.
    /// </summary>
    const int Places = 640;

    static readonly float[] weights = Weigh();

    /// <summary>
    /// Returns the sound's value between samples. Position 0 is the sample with the index <see cref="Before"/>, position 1 the next one.
    /// </summary>
    public static float At(ReadOnlySpan<float> samples, double place)
    {
        int whole = (int)place, between = (int)((place - whole) * Places + 0.5);
        ReadOnlySpan<float> near = samples.Slice(whole, Taps), weight = weights.AsSpan(between * Taps, Taps);
        var first = Vector256.Create(near) * Vector256.Create(weight);
        return Vector256.Sum(first + Vector256.Create(near[8..]) * Vector256.Create(weight[8..]));
    }

    static float[] Weigh()
    {
        var all = new float[(Places + 1) * Taps];
        for (int place = 0; place <= Places; place++)
        {
            var row = all.AsSpan(place * Taps, Taps);
            float sum = 0;
            for (int tap = 0; tap < Taps; tap++)
            {
                double x = tap - Before - place / (double)Places;
                double sinc = x == 0 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);
                double fade = Math.Cos(Math.PI * x / Taps); // squared, it's a Hann window
                row[tap] = (float)(sinc * fade * fade);
                sum += row[tap];
            }
            foreach (ref float weight in row) weight /= sum;
        }
        return all;
    }
}
