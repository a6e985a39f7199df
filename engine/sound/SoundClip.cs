using System.Buffers.Binary;
using NVorbis;

namespace Zephra.Engine;

/// <summary>A sound file. Its length is known before it's decoded. Its folder is its group, and decides how it's mixed.</summary>
sealed class SoundClip(string resource)
{
    const float Loudest = 32768;

    /// <summary>The value of the decoding state when all is decoded.</summary>
    const int Done = 2;

    readonly string group = resource.Split('/')[^2];
    readonly Lazy<(int Frames, int Rate)> size = new(() => Measure(resource));
    short[][] channels = [];

    /// <summary>The decoding state: 0 before the start, 1 while it runs, and then <see cref="Done"/>.</summary>
    int decoding;

    public bool IsMusic => group == "music";
    public bool HushesMusic => group is "win" or "lose" or "prize";

    /// <summary>The highest number of instances that may be heard at the same time. 0 means no limit.</summary>
    public int AtOnce { get; set; }

    /// <summary>The number of samples per channel. 0 if the file isn't a sound.</summary>
    public int Frames => size.Value.Frames;
    public int Rate => size.Value.Rate;

    public bool IsDecoding => decoding != 0;

    /// <summary>The number of channels. 0 until decoding has begun.</summary>
    public int Channels => channels.Length;

    /// <summary>
    /// Decodes the file, unless this has begun already. Called on a background thread. The clip can be played while it's being decoded:
    /// decoding is hundreds of times faster than playing.
    /// </summary>
    public void Decode()
    {
        if (Interlocked.CompareExchange(ref decoding, 1, 0) != 0 || Frames == 0) return;
        try
        {
            using var file = new VorbisReader(new MemoryStream(Resources.Bytes(resource)!));
            int count = file.Channels, at = 0;
            short[][] samples = [.. Enumerable.Range(0, count).Select(_ => new short[Frames])];
            var some = new float[4096 * count];
            for (int read; (read = file.ReadSamples(some) / count) > 0; at += read)
            {
                for (int i = 0; i < read * count && at + i / count < Frames; i++)
                    samples[i % count][at + i / count] = (short)Math.Clamp(some[i] * Loudest, short.MinValue, short.MaxValue);
                channels = samples;
            }
        }
        catch (Exception e)
        {
            Log.Error($"{resource} is damaged", e);
        }
        if (Channels == 0) channels = [new short[Frames]];
        decoding = Done;
    }

    /// <summary>
    /// Frees the decoded samples; the clip can be decoded again later. It mustn't be playing. Returns false while it's still being decoded.
    /// </summary>
    public bool Forget()
    {
        if (decoding != Done) return false;
        channels = [];
        decoding = 0;
        return true;
    }

    /// <summary>
    /// Reads the length from the file's last page, where the format has it. Opening the file with the decoder takes a hundred times longer.
    /// </summary>
    static (int, int) Measure(string resource)
    {
        ReadOnlySpan<byte> file = Resources.Bytes(resource);
        int lastPage = file.LastIndexOf("OggS"u8);
        if (lastPage > 0 && file[28..].StartsWith("\u0001vorbis"u8) && file.Length >= lastPage + 14)
        {
            long frames = BinaryPrimitives.ReadInt64LittleEndian(file[(lastPage + 6)..]);
            int rate = BinaryPrimitives.ReadInt32LittleEndian(file[40..]);
            if (frames is > 0 and < int.MaxValue && rate > 0) return ((int)frames, rate);
        }
        Log.Error($"{resource} is no sound");
        return (0, 1);
    }

    /// <summary>
    /// Reads samples of a channel from any position, `step` samples apart, interpolated. Before the sound there's silence. After it there's
    /// silence too or, in a loop, the sound again.
    /// </summary>
    public void Read(int channel, double from, double step, bool loop, Span<float> into)
    {
        var samples = channels[channel];
        long first = (long)Math.Floor(from) - Sinc.Before, at = loop && first >= samples.Length ? first % samples.Length : first;
        Span<float> near = stackalloc float[(int)(into.Length * step) + Sinc.Taps + 1];
        for (int i = 0; i < near.Length; i++)
        {
            near[i] = at >= 0 && at < samples.Length ? samples[at] / Loudest : 0;
            if (++at == samples.Length && loop) at = 0;
        }
        for (int i = 0; i < into.Length; i++) into[i] = Sinc.At(near, from - first - Sinc.Before + i * step);
    }
}
