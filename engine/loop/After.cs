namespace Zephra.Engine;

/// <summary>
/// Waits for async methods. They belong to no object: an await goes on when its screen is gone, so pass a cancellation or look again.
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

    /// <summary>Errors of tasks that nobody awaits reach the log even where Forget wasn't called.</summary>
    static After() => TaskScheduler.UnobservedTaskException += static (_, e) => Log.Error("A task nobody waits for failed", e.Exception);

    /// <summary>The next frame, never this one.</summary>
    public static Task Frame(CancellationToken cancel = default) => Start(new(Wait.Moment.Frame, null, 0, 0, cancel));

    /// <summary>Between the parts of long work: the next frame where this one has had enough, else at once.</summary>
    public static Task Breath() => Loop.HasWorkedLong ? Frame() : Task.CompletedTask;

    public static Task EndOfFrame(CancellationToken cancel = default) => Start(new(Wait.Moment.EndOfFrame, null, 0, 0, cancel));

    /// <summary>Game time: fast play shortens it.</summary>
    public static Task Seconds(double seconds, CancellationToken cancel = default) =>
        Start(new(Wait.Moment.Frame, null, seconds, 0, cancel));

    /// <summary>Unscaled time of the frames that are really run.</summary>
    public static Task RealSeconds(double seconds, CancellationToken cancel = default) =>
        Start(new(Wait.Moment.Frame, null, 0, seconds, cancel));

    /// <summary>Whether a task ends within so many real seconds, which Hurry doesn't shorten. The task goes on in any case.</summary>
    public static async Task<bool> InTime(this Task task, double seconds, CancellationToken cancel = default) =>
        task.IsCompleted || await Task.WhenAny(task, RealSeconds(seconds, cancel)) == task;

    /// <summary>Tested now and then once a frame.</summary>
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

    /// <summary>For who would rather be told than wait.</summary>
    public static async Task Then(this Task task, Action? call)
    {
        await task;
        call?.Invoke();
    }

    /// <summary>Lets a task run on by itself until it ends or is called off; an error reaches the log.</summary>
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
