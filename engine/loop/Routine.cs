namespace Zephra.Engine;

/// Steps of one component over several frames: a method that yields what it waits for.
public sealed class Routine
{
    static readonly List<Routine> running = [];

    readonly Component owner;
    readonly IEnumerator<Wait> steps;
    Wait wait;
    long waitingSince = -1;
    double due;
    bool isInside;

    Routine(Component owner, IEnumerator<Wait> steps)
    {
        this.owner = owner;
        this.steps = steps;
    }

    /// Ran to its end, failed or was stopped.
    public bool IsDone { get; private set; }

    internal static Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.IsOn)
        {
            Log.Warning($"{owner} is switched off and can't run a routine");
            routine.IsDone = true;
            return routine;
        }
        routine.Continue(Wait.Moment.Frame);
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

    void End() => Guard.Call(this, static routine => routine.steps.Dispose());

    public override string ToString() => $"A routine of {owner}";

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
        waitingSince = Clock.Frame;
        due = Clock.Game + wait.GameSeconds;
    }

    bool IsDue(Wait.Moment moment)
    {
        if (wait.At != moment) return false;
        if (moment != Wait.Moment.Frame) return true;
        if (wait.Other != null) return wait.Other.IsDone;
        if (wait.Task != null) return wait.Task.IsCompleted;
        return Clock.Frame > waitingSince && Clock.Game >= due && wait.Condition?.Invoke() != false;
    }

    internal static void Resume(Wait.Moment moment)
    {
        int count = running.Count;
        bool ended = false;
        for (int i = 0; i < count; i++)
        {
            var routine = running[i];
            if (!routine.IsDone) routine.Continue(moment);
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
