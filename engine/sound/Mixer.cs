namespace Zephra.Engine;

/// <summary>
/// Mixes all sounds. The main thread starts and changes the tracks, and the sound device's thread plays them. Usually neither waits for the
/// other.
/// </summary>
sealed class Mixer
{
    public const int Rate = 48000;

    /// <summary>
    /// The highest number of sound effects at the same time. Further ones aren't played, and none is cut off for another.
    /// </summary>
    const int Effects = 64;

    /// <summary>The highest number of pieces of music at the same time, including those that fade out.</summary>
    const int Pieces = 8;

    /// <summary>The volume reduction of music during the sounds for a win, a loss or a reward, in decibels.</summary>
    const float DuckedForJingles = 5;

    /// <summary>The volume reduction of music behind a popup that pauses the game, in decibels.</summary>
    const float DuckedForPause = 8;

    /// <summary>The speed at which music gets quieter, in decibels per second.</summary>
    const float DuckPerSecond = 80;

    /// <summary>The speed at which music gets louder again, in decibels per second.</summary>
    const float RecoverPerSecond = 6.25f;

    /// <summary>The level above which the limiter works: 1 is full scale.</summary>
    const float LimiterThreshold = 0.8f;

    /// <summary>The longest time that the limiter takes to return to full volume.</summary>
    const float LimiterSeconds = 0.3f;

    /// <summary>The number of sample frames that are mixed at a time: 5 ms.</summary>
    const int Chunk = 256;

    /// <summary>The time without a request for sound after which the device counts as missing.</summary>
    const int DeviceTimeoutMilliseconds = 250;

    /// <summary>
    /// If the number of instances of a sound is limited, each has this share of the volume of the one before. Identical instances would add
    /// up to one loud sound, so they differ a little in volume, pitch and time, as when people clap.
    /// </summary>
    const float NextVolume = 0.75f;

    /// <summary>The pitch of each further instance, in relation to the one before.</summary>
    const float NextPitch = 1.006f;

    /// <summary>The delay of each further instance after the one before.</summary>
    const float NextDelaySeconds = 0.02f;

    readonly Track[] tracks = [.. Enumerable.Range(0, Effects + Pieces).Select(_ => new Track())];
    readonly Lock moving = new();
    long lastFill;

    /// <summary>The current volume reduction of music, in decibels.</summary>
    float ducked;

    /// <summary>The factor by which the limiter lowers the sum of all sounds.</summary>
    float limiterGain = 1;

    /// <summary>The factor for the last sample. The next samples change it step by step, as a jump would click.</summary>
    float gain = 1;

    public float Volume { get; set => field = value > 0 ? Math.Min(value, 1) : 0; } = 1;

    /// <summary>Whether all sounds are paused. They continue from the same position later.</summary>
    public bool IsHeld { get; set; }

    public bool IsHushed { get; set; }

    public Voice Play(SoundClip clip, float volume = 1, float pitch = 1, bool loop = false, float delay = 0, float fadeIn = 0)
    {
        Track? free = null;
        int same = 0;
        foreach (var track in clip.IsMusic ? tracks.AsSpan(Effects) : tracks.AsSpan(0, Effects))
        {
            if (!track.IsBusy) free ??= track;
            else if (track.Clip == clip && track.IsPlaying) same++;
        }
        if (free == null || clip.Frames == 0) return default;
        if (clip.AtOnce > 0)
        {
            if (same >= clip.AtOnce) return default;
            (volume, pitch) = (volume * MathF.Pow(NextVolume, same), pitch * MathF.Pow(NextPitch, same));
            delay += same * NextDelaySeconds;
        }
        free.Start(clip, volume, pitch, loop, delay, IsHeld ? Math.Max(fadeIn, Track.MinFadeSeconds) : fadeIn);
        return new(free);
    }

    public bool IsBusyWith(SoundClip clip)
    {
        foreach (var track in tracks)
            if (track.IsBusy && track.Clip == clip) return true;
        return false;
    }

    /// <summary>Writes the next part of the mix, as interleaved stereo samples.</summary>
    public void Fill(Span<float> output)
    {
        lastFill = Environment.TickCount64;
        lock (moving)
            for (int at = 0; at < output.Length; at += 2 * Chunk) Mix(output[at..Math.Min(at + 2 * Chunk, output.Length)]);
    }

    /// <summary>Advances all sounds if no sound device plays them: otherwise, they would never end.</summary>
    public void Pass(double seconds)
    {
        if (Environment.TickCount64 - lastFill < DeviceTimeoutMilliseconds) return;
        lock (moving)
            foreach (var track in tracks)
                if (track.IsBusy) track.Pass(seconds, IsHeld);
    }

    public void Silence()
    {
        lock (moving)
            foreach (var track in tracks) track.Free();
    }

    void Mix(Span<float> output)
    {
        Span<float> left = stackalloc float[output.Length / 2], right = stackalloc float[output.Length / 2];
        float seconds = left.Length / (float)Rate, wanted = IsHushed ? DuckedForPause : 0;
        foreach (var track in tracks)
            if (track.IsPlaying && track.Clip.HushesMusic) wanted = Math.Max(wanted, DuckedForJingles);
        ducked = ducked < wanted ? Math.Min(wanted, ducked + DuckPerSecond * seconds)
            : Math.Max(wanted, ducked - RecoverPerSecond * seconds);
        float music = MathF.Pow(10, -ducked / 20);
        foreach (var track in tracks)
            if (track.IsBusy) track.Mix(left, right, track.Clip.IsMusic ? music : 1, IsHeld);

        float peak = LimiterThreshold;
        for (int i = 0; i < left.Length; i++) peak = Math.Max(peak, Volume * Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        limiterGain = Math.Min(LimiterThreshold / peak, limiterGain + seconds / LimiterSeconds);
        float next = Volume * limiterGain, slope = (next - gain) / left.Length;
        for (int i = 0; i < left.Length; i++)
        {
            output[2 * i] = Bend(left[i] * (gain + slope * i));
            output[2 * i + 1] = Bend(right[i] * (gain + slope * i));
        }
        gain = next;
    }

    /// <summary>Clips a sample softly, for peaks that come too suddenly for the limiter.</summary>
    static float Bend(float x)
    {
        float over = Math.Abs(x) - LimiterThreshold;
        return over <= 0 ? x : MathF.CopySign(LimiterThreshold + (1 - LimiterThreshold) * MathF.Tanh(over / (1 - LimiterThreshold)), x);
    }
}
