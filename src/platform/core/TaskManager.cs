namespace Zephra;

/// <summary>
/// Later calls, and routines, for whoever has no component of his own. Calls from outside of the game come to the main thread here.
/// </summary>
public static class TaskManager
{
    sealed class TaskRunner : Component;

    static readonly PerWorld<TaskRunner> runner = new(static () =>
    {
        var made = new TaskRunner();
        World.Keep(new(nameof(TaskRunner)) { made });
        return made;
    });

    /// <summary>After so many frames; at once with none.</summary>
    public static void DoNextFrame(Action act, int yieldCount = 1)
    {
        Wait().Forget();

        async Task Wait()
        {
            for (int i = 0; i < yieldCount; i++) await After.Frame();
            act();
        }
    }

    /// <summary>In game time.</summary>
    public static void DoSecondsAfter(Action act, float sec)
    {
        Wait().Forget();

        async Task Wait()
        {
            await After.Seconds(sec);
            act();
        }
    }

    /// <summary>It goes on whatever page is shown.</summary>
    public static Routine StartTask(IEnumerator<Wait> routine) => runner.Value.Run(routine);

    /// <summary>At once where this is the main thread, else in this frame or the next one.</summary>
    public static void ExecuteOnMainThread(Action act)
    {
        if (Loop.IsMainThread) act();
        else Loop.Post(act);
    }
}
