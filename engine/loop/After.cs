namespace Zephra.Engine;

/// <summary>
/// Lets async methods wait for frames, times and conditions. Unlike a routine, an async method belongs to no object and continues even
/// after its screen has gone: pass a cancellation token, or check after each await whether the screen is still there.
/// </summary>
public static class After
{
    sealed class Pending(Wait.Moment moment, Func<bool>? condition, double game, double frame, CancellationToken cancel)
    {
        public readonly Wait.Moment Moment = moment;
        public readonly TaskCompletionSource Done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        readonly long since = Clock.Frame;
        double frameTime = frame;
        readonly double gameDue = Clock.Game + game;

        public bool TryEnd()
        {
            if (cancel.IsCancellationRequested) return Done.TrySetCanceled(cancel);
            if (Moment == Wait.Moment.Frame)
            {
                if (Clock.Frame <= since) return false;
                frameTime -= Clock.FrameDelta;
                if (frameTime > 0 || Clock.Game < gameDue) return false;
            }
            try
            {
                return condition?.Invoke() != false && Done.TrySetResult();
            }
            catch (Exception e)
            {
                return Done.TrySetException(e);
            }
        }
    }

    static readonly List<Pending> pending = [];

    /// <summary>Logs the errors of tasks that nobody awaits, also where <see cref="Forget"/> wasn't called.</summary>
    static After() => TaskScheduler.UnobservedTaskException += (_, e) => Log.Error("A task nobody waits for failed", e.Exception);

    /// <summary>Waits until the next frame.</summary>
    public static Task Frame(CancellationToken cancel = default) => Start(new(Wait.Moment.Frame, null, 0, 0, cancel));

    /// <summary>
    /// Waits for the next frame if this one has used up its time. Long work calls this method between its parts, so that frames are shown
    /// in time.
    /// </summary>
    public static Task FrameIfBusy() => Loop.IsOverBudget ? Frame() : Task.CompletedTask;

    public static Task EndOfFrame(CancellationToken cancel = default) => Start(new(Wait.Moment.EndOfFrame, null, 0, 0, cancel));

    /// <summary>Waits for this number of seconds of game time, which passes faster while the game is played faster.</summary>
    public static Task Seconds(double seconds, CancellationToken cancel = default) =>
        Start(new(Wait.Moment.Frame, null, seconds, 0, cancel));

    /// <summary>
    /// Waits for this number of real seconds, whatever the game's speed. They don't pass while no frames run, as in a minimised window.
    /// </summary>
    public static Task RealSeconds(double seconds, CancellationToken cancel = default) =>
        Start(new(Wait.Moment.Frame, null, 0, seconds, cancel));

    /// <summary>
    /// Waits until a task ends, for at most this number of real seconds. Returns whether the task has ended. A task that hasn't ended goes
    /// on.
    /// </summary>
    public static async Task<bool> InTime(this Task task, double seconds, CancellationToken cancel = default)
    {
        if (task.IsCompleted) return true;
        // Task.WhenAny may end on another thread: on a busy machine, many frames would run before the code goes on.
        var end = new TaskCompletionSource();
        foreach (var either in (Task[])[task, RealSeconds(seconds, cancel)]) either.GetAwaiter().OnCompleted(() => end.TrySetResult());
        await end.Task;
        return task.IsCompleted;
    }

    /// <summary>Waits until a condition holds. It's tested at once, then once a frame.</summary>
    public static Task Until(Func<bool> condition, CancellationToken cancel = default) =>
        condition() ? Task.CompletedTask : Start(new(Wait.Moment.Frame, condition, 0, 0, cancel));

    static Task Start(Pending wait)
    {
        pending.Add(wait);
        return wait.Done.Task;
    }

    internal static void Check(Wait.Moment moment)
    {
        int count = pending.Count, kept = 0;
        for (int i = 0; i < count; i++)
            if (pending[i].Moment != moment || !pending[i].TryEnd()) pending[kept++] = pending[i];
        if (kept < count) pending.RemoveRange(kept, count - kept);
    }

    internal static void Reset() => pending.Clear();

    /// <summary>Calls the action after a task has succeeded, for callers that can't await the task.</summary>
    public static async Task Then(this Task task, Action? call)
    {
        await task;
        call?.Invoke();
    }

    /// <summary>Marks that nobody awaits a task. An exception is logged, unless the task was cancelled.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            Log.Error("A task nobody waits for failed", e);
        }
    }
}
