namespace Zephra.Engine;

/// <summary>A value that a routine yields to say how long it waits.</summary>
public readonly struct Wait
{
    internal enum Moment { Frame, Step, EndOfFrame }

    internal Moment At { get; private init; }
    internal double GameSeconds { get; private init; }
    internal Func<bool>? Condition { get; private init; }
    internal Routine? Other { get; private init; }

    /// <summary>Waits until the next frame, or until the next physics step in a routine that runs in steps.</summary>
    public static readonly Wait Frame = default;

    /// <summary>Waits until this frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new() { At = Moment.EndOfFrame };

    /// <summary>Waits until the next physics step is over.</summary>
    public static readonly Wait Step = new() { At = Moment.Step };

    /// <summary>Waits for this number of seconds of game time, which passes faster while the game is played faster.</summary>
    public static Wait Seconds(double seconds) => new() { GameSeconds = seconds };

    /// <summary>Waits until a condition holds. It's tested once a frame, or once a physics step in a routine that runs in steps.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };

    public static Wait For(Routine routine) => new() { Other = routine };
}
