namespace Zephra.Engine;

/// <summary>A sound that was started. Once it's over, or if it was never started, setting anything has no effect.</summary>
public readonly struct Voice
{
    readonly Track? track;
    readonly int turn;

    internal Voice(Track track) => (this.track, turn) = (track, track.Turn);

    Track? Mine => track?.Turn == turn ? track : null;

    /// <summary>
    /// Whether the sound is playing. Stays true while all sounds are held, and turns false as soon as the sound is stopped.
    /// </summary>
    public bool IsPlaying => Mine is { IsPlaying: true };

    /// <summary>The position in the clip, in seconds from its start.</summary>
    public double Position => Mine?.Position ?? 0;

    /// <summary>The volume, from 0 to 1.</summary>
    public float Volume
    {
        get => Mine?.Volume ?? 0;
        set { if (Mine is { } track) track.Volume = value; }
    }

    /// <summary>The factor of pitch and speed: 2 is an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get => Mine?.Pitch ?? 1;
        set { if (Mine is { } track) track.Pitch = value; }
    }

    /// <summary>Fades the sound out within this number of seconds. The shortest fade is too short to be heard.</summary>
    public void Stop(float seconds = 0) => Mine?.Stop(seconds);
}
