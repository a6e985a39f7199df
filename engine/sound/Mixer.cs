namespace Zephra.Engine;

/// <summary>
/// Adds up all that sounds. The frame starts and steers the tracks, the device's thread moves them on, and neither waits for the other.
/// </summary>
sealed class Mixer
{
    public const int Rate = 48000;

    /// <summary>Effects and pieces of music that sound at the same time; what comes on top is left out, nothing is cut off.</summary>
    const int Effects = 64, Pieces = 8;

    /// <summary>Decibels that music goes down for a win, a loss or a prize, and behind a popup that pauses the game.</summary>
    const float ForPrizes = 5, WhileHushed = 8;
    const float DownPerSecond = 80, UpPerSecond = 6.25f;

    /// <summary>From here on loud moments are softened.</summary>
    const float Loud = 0.8f;
    const float RecoverySeconds = 0.3f;

    /// <summary>Frames that are mixed in one go: 5 ms.</summary>
    const int Chunk = 256;

    /// <summary>Milliseconds after which a silent device counts as none.</summary>
    const int Patience = 250;

    /// <summary>
    /// What comes in masses is no wall of noise: each sound is softer than the last, a little higher and, in seconds, later, as several
    /// people clap.
    /// </summary>
    const float Softer = 0.75f, Higher = 1.006f, Later = 0.02f;

    readonly Track[] tracks = [.. Enumerable.Range(0, Effects + Pieces).Select(_ => new Track())];
    readonly Lock moving = new();
    long lastFill;
    float hush, restraint = 1, gain = 1;

    public float Volume { get; set => field = value > 0 ? Math.Min(value, 1) : 0; } = 1;

    /// <summary>Held sounds stay where they are and go on later.</summary>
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
            (volume, pitch, delay) = (volume * MathF.Pow(Softer, same), pitch * MathF.Pow(Higher, same), delay + same * Later);
        }
        free.Start(clip, volume, pitch, loop, delay, IsHeld ? Math.Max(fadeIn, Track.ShortestFade) : fadeIn);
        return new(free);
    }

    public bool IsBusyWith(SoundClip clip)
    {
        foreach (var track in tracks)
            if (track.IsBusy && track.Clip == clip) return true;
        return false;
    }

    /// <summary>The next piece of the mix, left and right in turn.</summary>
    public void Fill(Span<float> output)
    {
        lastFill = Environment.TickCount64;
        lock (moving)
            for (int at = 0; at < output.Length; at += 2 * Chunk) Mix(output[at..Math.Min(at + 2 * Chunk, output.Length)]);
    }

    /// <summary>Moves the sounds on where no device asks for them, so that they end all the same.</summary>
    public void Pass(double seconds)
    {
        if (Environment.TickCount64 - lastFill < Patience) return;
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
        float seconds = left.Length / (float)Rate, wanted = IsHushed ? WhileHushed : 0;
        foreach (var track in tracks)
            if (track.IsPlaying && track.Clip.HushesMusic) wanted = Math.Max(wanted, ForPrizes);
        hush = hush < wanted ? Math.Min(wanted, hush + DownPerSecond * seconds) : Math.Max(wanted, hush - UpPerSecond * seconds);
        float music = MathF.Pow(10, -hush / 20);
        foreach (var track in tracks)
            if (track.IsBusy) track.Mix(left, right, track.Clip.IsMusic ? music : 1, IsHeld);

        float peak = Loud;
        for (int i = 0; i < left.Length; i++) peak = Math.Max(peak, Volume * Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        restraint = Math.Min(Loud / peak, restraint + seconds / RecoverySeconds);
        float next = Volume * restraint, slope = (next - gain) / left.Length;
        for (int i = 0; i < left.Length; i++)
        {
            output[2 * i] = Bend(left[i] * (gain + slope * i));
            output[2 * i + 1] = Bend(right[i] * (gain + slope * i));
        }
        gain = next;
    }

    /// <summary>What comes too suddenly for the restraint is rounded, never cut.</summary>
    static float Bend(float x)
    {
        float over = Math.Abs(x) - Loud;
        return over <= 0 ? x : MathF.CopySign(Loud + (1 - Loud) * MathF.Tanh(over / (1 - Loud)), x);
    }
}
