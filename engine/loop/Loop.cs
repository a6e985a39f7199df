using System.Collections.Concurrent;
using System.Diagnostics;

namespace Zephra.Engine;

/// <summary>
/// Runs the game frame by frame on one thread. The order within a frame is always the same: input, physics steps, first-frame hooks, frame
/// hooks, routines, tweens, continuations of awaited tasks, late hooks, Settling, layout, drawing, waits for the end of the frame, removal
/// of destroyed objects, change of scene.
/// </summary>
public static class Loop
{
    /// <summary>The longest time that a frame can count for: after a hang the game doesn't rush through the lost time.</summary>
    const double MaxFrameSeconds = 0.1;

    /// <summary>
    /// The tolerance for the time of a physics step, in seconds. Sums of floating-point numbers are a little off: without it, 50 frames of
    /// 0.02 s could make only 49 steps.
    /// </summary>
    const double Rounding = 1e-9;

    /// <summary>
    /// The highest number of continuations in a frame. Otherwise, an endless loop that awaits Task.Yield would never let the frame end.
    /// </summary>
    const int MaxContinuations = 10_000;

    static readonly Hooks<IStep> steps = new(c => c.OnStep());
    static readonly Hooks<Component> firstFrames = new(c =>
    {
        c.HasBegun = true;
        c.OnFirstFrame();
    });
    static readonly Hooks<IFrame> frames = new(c => c.OnFrame());
    static readonly Hooks<ILateFrame> lateFrames = new(c => c.OnLateFrame());
    static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = new();

    /// <summary>The game time that physics steps still have to catch up with, in seconds.</summary>
    static double stepsDue;
    static long workStart;

    /// <summary>Whether the continuations of this frame were postponed, and whether those of the next one have to be.</summary>
    static bool hasPostponed, willPostpone;
    static Thread thread = Thread.CurrentThread;

    /// <summary>
    /// Raised after all hooks of a frame and before its layout. Listeners can make changes that mustn't happen while hooks run, such as
    /// putting objects back into a pool.
    /// </summary>
    public static event Action? Settling;

    /// <summary>
    /// The time limit in seconds for the hooks of a frame, and again for its continuations of awaited tasks. Continuations over the limit
    /// wait for the next frame, so that this one is shown in time. There's no limit unless the window sets one: tests needn't be on time.
    /// </summary>
    public static double FrameBudget { get; set; } = double.PositiveInfinity;

    public static bool IsOverBudget => Stopwatch.GetElapsedTime(workStart).TotalSeconds > FrameBudget;

    /// <summary>Leaves the continuations of awaited tasks out of the next frame, which then has more time to draw.</summary>
    public static void PostponeContinuations() => willPostpone = true;

    /// <summary>How far this frame is between two physics steps: 0 is at the last step, 1 at the next one.</summary>
    public static float BetweenSteps => (float)Math.Clamp(stepsDue / Clock.Step, 0, 1);

    public static bool IsMainThread => Thread.CurrentThread == thread;

    /// <summary>Makes the calling thread the main thread. Awaited tasks continue on it.</summary>
    public static void UseThisThread()
    {
        thread = Thread.CurrentThread;
        SynchronizationContext.SetSynchronizationContext(new Continuations());
    }

    /// <summary>Runs an action on the main thread, in one of the next frames. Can be called from any thread.</summary>
    public static void Post(Action action) => posted.Enqueue((a => ((Action)a!)(), action));

    public static void Frame(double seconds, Action? draw = null)
    {
        workStart = Stopwatch.GetTimestamp();
        seconds = Math.Min(seconds, MaxFrameSeconds);
        Clock.NextFrame(seconds);
        InputQueue.Dispatch();
        Physics.FollowObjects();
        for (stepsDue += seconds * Clock.Scale; stepsDue > Clock.Step - Rounding; stepsDue -= Clock.Step) Step();
        Physics.MoveObjects();
        firstFrames.CallOnce();
        frames.Call();
        Routine.Resume(Wait.Moment.Frame);
        Tween.Advance();
        After.Check(Wait.Moment.Frame);
        Continue();
        firstFrames.CallOnce(); // for components that were added in this frame
        lateFrames.Call();
        Settling.Call();
        Layout.Arrange();
        draw?.Invoke();
        Routine.Resume(Wait.Moment.EndOfFrame);
        After.Check(Wait.Moment.EndOfFrame);
        Lifecycle.RemoveDestroyed();
        Scenes.Switch();
    }

    static void Step()
    {
        steps.Call();
        Physics.Step();
        Tween.AdvanceInSteps();
        Routine.Resume(Wait.Moment.Step);
    }

    /// <summary>
    /// Runs the continuations of awaited tasks and the posted actions. If the hooks have used up the frame's time, the continuations wait
    /// for the next frame. They never wait for two frames in a row, unless <see cref="PostponeContinuations"/> was called.
    /// </summary>
    static void Continue()
    {
        hasPostponed = willPostpone || IsOverBudget && !hasPostponed;
        willPostpone = false;
        if (hasPostponed) return;
        workStart = Stopwatch.GetTimestamp();
        for (int i = 0; i < MaxContinuations && (i == 0 || !IsOverBudget) && posted.TryDequeue(out var next); i++)
        {
            try
            {
                next.Call(next.State);
            }
            catch (Exception e)
            {
                Log.Error("A continuation failed", e);
            }
        }
    }

    internal static void Join(Component c)
    {
        if (!c.HasBegun) firstFrames.Add(c);
        if (c is IStep step) steps.Add(step);
        if (c is IFrame frame) frames.Add(frame);
        if (c is ILateFrame late) lateFrames.Add(late);
    }

    internal static void Leave(Component c)
    {
        if (!c.HasBegun) firstFrames.Remove(c);
        if (c is IStep step) steps.Remove(step);
        if (c is IFrame frame) frames.Remove(frame);
        if (c is ILateFrame late) lateFrames.Remove(late);
    }

    internal static void Reset()
    {
        UseThisThread();
        posted.Clear();
        stepsDue = 0;
        Clock.Reset();
        App.Reset();
        Scenes.Reset();
        Routine.Reset();
        After.Reset();
        Tween.Reset();
        Particles.Reset();
        Physics.Reset();
        InputQueue.Reset();
        Sound.Reset();
    }

    /// <summary>Lets async methods continue on the frame loop.</summary>
    sealed class Continuations : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => posted.Enqueue((call, state));

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (IsMainThread)
            {
                call(state);
                return;
            }
            using var done = new ManualResetEventSlim();
            Exception? error = null;
            posted.Enqueue((_ =>
            {
                try { call(state); }
                catch (Exception e) { error = e; }
                finally { done.Set(); }
            }, null));
            done.Wait();
            if (error != null) throw new InvalidOperationException("The call on the main thread failed", error);
        }
    }
}
