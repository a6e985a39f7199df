namespace Zephra;

/// <summary>
/// Delayed calls and routines for code that has no component of its own, and calls from other threads to the main thread.
/// </summary>
public static class TaskManager
{
    sealed class TaskRunner : Component;

    static readonly PerRun<TaskRunner> runner = new(() =>
    {
        var made = new TaskRunner();
        World.Keep(new(nameof(TaskRunner)) { made });
        return made;
    });

    /// <summary>Calls the action after this number of frames; at once if it's 0.</summary>
    public static void DoNextFrame(Action act, int yieldCount = 1)
    {
        Wait().Forget();

        async Task Wait()
        {
            for (int i = 0; i < yieldCount; i++) await After.Frame();
            act();
        }
    }

    /// <summary>Calls the action after this number of seconds of game time.</summary>
    public static void DoSecondsAfter(Action act, float sec)
    {
        Wait().Forget();

        async Task Wait()
        {
            await After.Seconds(sec);
            act();
        }
    }

    /// <summary>Starts a routine that goes on when the page changes.</summary>
    public static Routine StartTask(IEnumerator<Wait> routine) => runner.Value.Run(routine);

    /// <summary>Calls the action on the main thread: at once if the caller is on it, otherwise in one of the next frames.</summary>
    public static void ExecuteOnMainThread(Action act)
    {
        if (Loop.IsMainThread) act();
        else Loop.Post(act);
    }
}
