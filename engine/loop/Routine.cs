namespace Zephra.Engine;

/// <summary>A component's method that runs over several frames: it yields a <see cref="Wait"/>, and continues when that is over.</summary>
public sealed class Routine
{
    /// <summary>
    /// The tolerance for the end of a wait, in seconds. Sums of floating-point numbers are a little off: without it, a wait could take one
    /// step too many.
    /// </summary>
    const double Rounding = 1e-6;

    static readonly List<Routine> running = [];

    readonly Component owner;
    readonly IEnumerator<Wait> steps;
    readonly bool isInSteps;
    Wait wait;
    long waitingSince = -1;
    double due;
    bool isInside;

    Routine(Component owner, IEnumerator<Wait> steps, bool isInSteps) =>
        (this.owner, this.steps, this.isInSteps) = (owner, steps, isInSteps);

    /// <summary>Whether the routine is paused at its current wait.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Whether the routine has ended, failed or been stopped.</summary>
    public bool IsDone { get; private set; }

    internal static Routine Start(Component owner, IEnumerator<Wait> steps, bool isInSteps = false)
    {
        var routine = new Routine(owner, steps, isInSteps);
        if (!owner.IsOn)
        {
            Log.Warning($"{owner} is switched off and can't run a routine");
            routine.IsDone = true;
            return routine;
        }
        routine.Continue(routine.Turn);
        if (!owner.IsOn) routine.Stop(); // the routine's first lines have switched its owner off
        if (!routine.IsDone) running.Add(routine);
        return routine;
    }

    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        // A routine that stops itself still runs up to its next wait: only then can it be disposed.
        if (!isInside) End();
    }

    void End() => Guard.Try(this, routine => routine.steps.Dispose());

    public override string ToString() => $"A routine of {owner}";

    /// <summary>The moment at which the routine usually continues: after a physics step, or in a frame.</summary>
    Wait.Moment Turn => isInSteps ? Wait.Moment.Step : Wait.Moment.Frame;

    double Now => isInSteps ? Physics.Arena.Steps * Clock.Step : Clock.Game;
    long Turns => isInSteps ? Physics.Arena.Steps : Clock.Frame;

    void Continue(Wait.Moment moment)
    {
        try
        {
            if (!IsDue(moment)) return;
            isInside = true;
            if (!steps.MoveNext()) IsDone = true;
        }
        catch (Exception e)
        {
            IsDone = true;
            Log.Error($"{this} failed", e);
        }
        isInside = false;
        if (IsDone)
        {
            End();
            return;
        }
        wait = steps.Current;
        waitingSince = Turns;
        due = Now + wait.GameSeconds - Rounding;
    }

    bool IsDue(Wait.Moment moment)
    {
        if (moment != (wait.At == Wait.Moment.Frame ? Turn : wait.At)) return false;
        if (wait.At != Wait.Moment.Frame) return true;
        if (wait.Other != null) return wait.Other.IsDone;
        return Turns > waitingSince && Now >= due && wait.Condition?.Invoke() != false;
    }

    internal static void Resume(Wait.Moment moment)
    {
        int count = running.Count;
        bool ended = false;
        for (int i = 0; i < count; i++)
        {
            var routine = running[i];
            if (!routine.IsDone && !routine.IsPaused) routine.Continue(moment);
            ended |= routine.IsDone;
        }
        if (ended) running.RemoveAll(routine => routine.IsDone);
    }

    internal static void StopAll(Component owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].owner == owner) running[i].Stop();
    }

    internal static void Reset()
    {
        foreach (var routine in running.ToArray()) routine.Stop();
        running.Clear();
    }
}
