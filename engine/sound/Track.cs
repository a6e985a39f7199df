namespace Zephra.Engine;

/// <summary>
/// Plays one sound of the mix. A free track belongs to the main thread, which starts a sound on it; a busy one belongs to the mixing thread
/// until the sound is over.
/// </summary>
sealed class Track
{
    /// <summary>The shortest fade. A shorter one would be heard as a click.</summary>
    public const float MinFadeSeconds = 0.03f;
    const float MinPitch = 1 / 16f, MaxPitch = 4;

    volatile bool isBusy, isStopping;
    bool loop;
    float fadeSeconds;
    double position;
    float fade, gain;

    public SoundClip Clip { get; private set; } = null!;

    /// <summary>
    /// The number of sounds that were started on this track so far. By this number, the <see cref="Voice"/> of an old sound knows that the
    /// track now plays another one.
    /// </summary>
    public int Turn { get; private set; }

    public bool IsBusy => isBusy;
    public bool IsPlaying => isBusy && !isStopping;
    public float Volume { get; set => field = value > 0 ? Math.Min(value, 1) : 0; }
    public float Pitch { get; set => field = value > MinPitch ? Math.Min(value, MaxPitch) : MinPitch; }

    /// <summary>The position in the clip, in seconds from its start.</summary>
    public double Position => Math.Max(0, position) % Clip.Frames / Clip.Rate;

    public void Start(SoundClip clip, float volume, float pitch, bool loop, float delay, float fadeIn)
    {
        (Clip, Volume, Pitch, this.loop) = (clip, volume, pitch, loop);
        Turn++;
        isStopping = false;
        fadeSeconds = Math.Max(fadeIn, MinFadeSeconds);
        fade = fadeIn > 0 ? 0 : 1;
        gain = Volume * fade;
        position = -delay * clip.Rate * Pitch;
        isBusy = true;
    }

    public void Stop(float seconds)
    {
        fadeSeconds = Math.Max(seconds, MinFadeSeconds);
        isStopping = true;
    }

    public void Free() => isBusy = false;

    /// <summary>Adds the next part of the sound to the mix. The sound begins once its clip is being decoded.</summary>
    public void Mix(Span<float> left, Span<float> right, float level, bool isHeld)
    {
        if (Clip.Channels == 0) return;
        double from = position;
        bool isOver = !Advance(left.Length / (double)Mixer.Rate, isHeld);
        float next = Volume * fade * level, slope = (next - gain) / left.Length;
        if (position > from && (gain > 0 || next > 0))
        {
            Span<float> heard = stackalloc float[left.Length];
            for (int channel = 0; channel < Clip.Channels; channel++)
            {
                Clip.Read(channel, from, (position - from) / left.Length, loop, heard);
                for (int i = 0; i < heard.Length; i++) heard[i] *= gain + slope * i;
                if (channel == 0) Add(heard, left);
                if (channel == 1 || Clip.Channels == 1) Add(heard, right);
            }
        }
        gain = next;
        if (isOver) isBusy = false;
    }

    static void Add(ReadOnlySpan<float> sound, Span<float> to)
    {
        for (int i = 0; i < sound.Length; i++) to[i] += sound[i];
    }

    /// <summary>Advances the playback position without mixing the sound.</summary>
    public void Pass(double seconds, bool isHeld)
    {
        if (!Advance(seconds, isHeld)) isBusy = false;
    }

    /// <summary>
    /// Advances the playback position. Returns false if the sound is over. A paused sound fades out, keeps its position, and fades in again
    /// later.
    /// </summary>
    bool Advance(double seconds, bool isHeld)
    {
        bool isWanted = !isStopping && !isHeld;
        if (!isWanted && fade == 0) return !isStopping;
        if (position >= 0) fade = Math.Clamp(fade + (float)seconds / (isWanted ? fadeSeconds : -fadeSeconds), 0, 1);
        position += seconds * Pitch * Clip.Rate;
        return loop || position < Clip.Frames;
    }
}
