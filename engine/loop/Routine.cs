namespace Zephra.Engine;

/// <summary>Steps of one component over several frames: a method that yields what it waits for.</summary>
public sealed class Routine
{
    static readonly List<Routine> running = [];

    /// <summary>Sums of step times are a little off.</summary>
    const double Rounding = 1e-6;

    readonly Component owner;
    readonly IEnumerator<Wait> steps;
    readonly bool isInSteps;
    Wait wait;
    long waitingSince = -1;
    double due;
    bool isInside;

    Routine(Component owner, IEnumerator<Wait> steps, bool isInSteps) =>
        (this.owner, this.steps, this.isInSteps) = (owner, steps, isInSteps);

    /// <summary>Stands still before its next line.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Ran to its end, failed or was stopped.</summary>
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
        if (!owner.IsOn) routine.Stop(); // its own first lines have switched it off
        if (!routine.IsDone) running.Add(routine);
        return routine;
    }

    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        // A routine may stop itself in the middle of its own lines; they then run to the next wait.
        if (!isInside) End();
    }

    void End() => Guard.Try(this, static routine => routine.steps.Dispose());

    public override string ToString() => $"A routine of {owner}";

    /// <summary>When it goes on unless it waits for something else.</summary>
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
        if (ended) running.RemoveAll(static routine => routine.IsDone);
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
