namespace Zephra.Engine;

/// <summary>What a routine waits for before its next lines run.</summary>
public readonly struct Wait
{
    internal enum Moment { Frame, Step, EndOfFrame }

    internal Moment At { get; private init; }
    internal double GameSeconds { get; private init; }
    internal Func<bool>? Condition { get; private init; }
    internal Routine? Other { get; private init; }

    /// <summary>The routines' turn in the next frame.</summary>
    public static readonly Wait Frame = default;

    /// <summary>The end of this frame, after it was drawn.</summary>
    public static readonly Wait EndOfFrame = new() { At = Moment.EndOfFrame };

    /// <summary>The end of the next physics step.</summary>
    public static readonly Wait Step = new() { At = Moment.Step };

    /// <summary>Game time, so fast play shortens it.</summary>
    public static Wait Seconds(double seconds) => new() { GameSeconds = seconds };

    /// <summary>Tested once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };

    public static Wait For(Routine routine) => new() { Other = routine };
}
