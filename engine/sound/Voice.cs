namespace Zephra.Engine;

/// <summary>
/// A handle to a started sound. Changes have no effect once the sound is over, or if the handle is the default value, which has no sound.
/// </summary>
public readonly struct Voice
{
    readonly Track? track;
    readonly int turn;

    internal Voice(Track track) => (this.track, turn) = (track, track.Turn);

    Track? Mine => track?.Turn == turn ? track : null;

    /// <summary>
    /// Whether the sound is playing. It counts as playing while all sounds are paused, but no longer while it fades out after a stop.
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

    /// <summary>
    /// Fades the sound out within this number of seconds. Even with 0 it fades for a moment, as a sudden end would be heard as a click.
    /// </summary>
    public void Stop(float seconds = 0) => Mine?.Stop(seconds);
}
