namespace Zephra;

/// <summary>
/// Runs the steps of the start so that none can hold it up: a step that fails or takes too long is logged, and the start goes on without
/// it.
/// </summary>
public static class AsyncUtility
{
    /// <summary>The time after which no further step begins in the same frame.</summary>
    const double WorkSecondsPerFrame = 0.1;

    /// <summary>The longest time that the start waits for a step.</summary>
    const double StepTimeoutSeconds = 5;

    /// <summary>
    /// Runs the steps one after the other. A step is an Action or, if it's asynchronous, a function that reports its progress from 0 to 1.
    /// </summary>
    public static async Task RunActions(string logName, IReadOnlyList<Delegate> actions, Action<float>? progress = null)
    {
        double since = Clock.SinceStart, total = 0;
        for (int i = 0; i < actions.Count; i++)
        {
            await After.FrameIfBusy();
            if (Clock.SinceStart - since > WorkSecondsPerFrame)
            {
                Debugger.Verbose($"RunActions: {logName}: {i}: overtime: {TimeSince(since)}");
                await After.Frame();
                since = Clock.SinceStart;
            }
            var action = actions[i];
            int done = i;
            double start = Clock.SinceStart;
            Debugger.Verbose($"RunActions: {logName}: START {i}: {Guard.NameOf(action)}");
            await Try(() => Run(action, part => progress?.Invoke((done + part) / actions.Count)), Guard.NameOf(action));
            progress?.Invoke((i + 1f) / actions.Count);
            total += Clock.SinceStart - start;
            Debugger.Verbose($"RunActions: {logName}: END {i}: Elapsed: {TimeSince(start)}, Total: {TimeSpan.FromSeconds(total)}");
        }
        Debugger.Verbose($"RunActions: {logName}: END ALL : {TimeSpan.FromSeconds(total)}");
    }

    static Task Run(Delegate action, Action<float> progress)
    {
        if (action is Func<Action<float>, Task> longer) return longer(progress);
        ((Action)action)();
        return Task.CompletedTask;
    }

    static TimeSpan TimeSince(double start) => TimeSpan.FromSeconds(Clock.SinceStart - start);

    /// <summary>Runs an action, and waits until it ends, fails or has taken too long.</summary>
    public static Task Try(Func<Task> action) => Try(action, Guard.NameOf(action));

    static Task Try(Func<Task> action, string name) => Guard.Try(async () =>
    {
        var work = action();
        if (await work.InTime(StepTimeoutSeconds)) await work;
        else Debugger.Warning($"The game goes on without {name}: it takes too long");
    }, name);
}
