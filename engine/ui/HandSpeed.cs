using System.Numerics;

namespace Zephra.Engine;

/// <summary>Measures how fast the player drags something just before releasing it, in canvas units per second.</summary>
sealed class HandSpeed
{
    /// <summary>The time before the release over which the speed is measured.</summary>
    const float MeasuredSeconds = 0.04f;

    /// <summary>
    /// The least number of frames that are measured, even if they take longer than <see cref="MeasuredSeconds"/>. The last frame may
    /// contain any part of a short flick. Measured by that frame alone, equal flicks would have different speeds.
    /// </summary>
    const int MinFrames = 2;

    readonly Queue<(Vector2 Way, float Seconds)> frames = new();

    public Vector2 Value => frames.Sum(frame => frame.Seconds) is > 0 and var seconds
        ? frames.Aggregate(Vector2.Zero, (way, frame) => way + frame.Way) / seconds : default;

    /// <summary>Starts to measure a new drag.</summary>
    public void Begin()
    {
        frames.Clear();
        Add(default);
    }

    /// <summary>Adds the movement of this frame.</summary>
    public void Add(Vector2 way)
    {
        frames.Enqueue((way, Clock.FrameDelta));
        while (frames.Count > MinFrames && frames.Skip(1).Sum(frame => frame.Seconds) >= MeasuredSeconds) frames.Dequeue();
    }
}
