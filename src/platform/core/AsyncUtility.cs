namespace Zephra;

/// <summary>
/// For a start that nothing can hold up: what fails or takes too long costs a line in the log, and the game goes on without it.
/// </summary>
public static class AsyncUtility
{
    /// <summary>In seconds: after so much work the screen is drawn once, and for so long an answer is waited for.</summary>
    const double LongWork = 0.1, Patience = 5;

    /// <summary>
    /// One after the other. Each is an Action or, where it takes its time, a function that tells its own progress from 0 to 1.
    /// </summary>
    public static async Task RunActions(string logName, IReadOnlyList<Delegate> actions, Action<float>? progress = null)
    {
        double since = Clock.SinceStart, total = 0;
        for (int i = 0; i < actions.Count; i++)
        {
            await After.Breath();
            if (Clock.SinceStart - since > LongWork)
            {
                Debugger.Verbose($"RunActions: {logName}: {i}: overtime: {TimeSince(since)}");
                await After.Frame();
                since = Clock.SinceStart;
            }
            var (action, before, start) = (actions[i], i, Clock.SinceStart);
            Debugger.Verbose($"RunActions: {logName}: START {i}: {Guard.NameOf(action)}");
            await Try(() => Run(action, part => progress?.Invoke((before + part) / actions.Count)), Guard.NameOf(action));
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

    /// <summary>Ends in any case, and soon.</summary>
    public static Task Try(Func<Task> action) => Try(action, Guard.NameOf(action));

    static Task Try(Func<Task> action, string name) => Guard.Try(async () =>
    {
        var work = action();
        if (await work.InTime(Patience)) await work;
        else Debugger.Warning($"The game goes on without {name}: it takes too long");
    }, name);
}
