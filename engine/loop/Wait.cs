namespace Zephra.Engine;

/// What a routine waits for before its next lines run.
public readonly struct Wait
{
    internal enum Moment { Frame, Step, EndOfFrame }

    internal Moment At { get; private init; }
    internal double GameSeconds { get; private init; }
    internal Func<bool>? Condition { get; private init; }
    internal Routine? Other { get; private init; }
    internal Task? Task { get; private init; }

    /// The routines' turn in the next frame.
    public static readonly Wait Frame = default;

    /// The end of this frame, after it was drawn.
    public static readonly Wait EndOfFrame = new() { At = Moment.EndOfFrame };

    /// The end of the next physics step.
    public static readonly Wait Step = new() { At = Moment.Step };

    /// Game time, so fast play shortens it.
    public static Wait Seconds(double seconds) => new() { GameSeconds = seconds };

    /// Tested once a frame.
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };

    public static Wait For(Routine routine) => new() { Other = routine };

    /// A failed task ends the wait too; its error is left to the code that started it.
    public static Wait For(Task task) => new() { Task = task };
}
