namespace Zephra.Engine;

/// <summary>A sound that was started. Once it's over, or if it never began, setting anything has no effect.</summary>
public readonly struct Voice
{
    readonly Track? track;
    readonly int turn;

    internal Voice(Track track) => (this.track, turn) = (track, track.Turn);

    Track? Mine => track?.Turn == turn ? track : null;

    /// <summary>False from the moment it's stopped; true while the game holds all sounds.</summary>
    public bool IsPlaying => Mine is { IsPlaying: true };

    /// <summary>Seconds into the clip.</summary>
    public double Position => Mine?.Position ?? 0;

    /// <summary>0 to 1.</summary>
    public float Volume
    {
        get => Mine?.Volume ?? 0;
        set { if (Mine is { } track) track.Volume = value; }
    }

    /// <summary>2 is an octave higher and twice as fast.</summary>
    public float Pitch
    {
        get => Mine?.Pitch ?? 1;
        set { if (Mine is { } track) track.Pitch = value; }
    }

    /// <summary>Fades out in so many seconds, at least in a moment too short to hear.</summary>
    public void Stop(float seconds = 0) => Mine?.Stop(seconds);
}
