using System.Collections.Concurrent;
using System.Diagnostics;

namespace Zephra.Engine;

/// <summary>
/// One frame after another, everything on one thread, always in this order: input, physics steps, first-frame hooks, frame hooks, routines,
/// tweens, continuations of awaited tasks, late hooks, Settling, layout, drawing, waits for the frame's end, destruction.
/// </summary>
public static class Loop
{
    /// <summary>After a hang the game goes on where it was, instead of running after the lost time.</summary>
    const double LongestFrame = 0.1;

    /// <summary>Fifty frames of 0.02 s are fifty steps, whatever their sum says in the last digit.</summary>
    const double Rounding = 1e-9;

    /// <summary>A task that goes on again and again without waiting for a frame doesn't stop this one for ever.</summary>
    const int MostContinuations = 10_000;

    static readonly Hooks<IStep> steps = new(static c => c.OnStep());
    static readonly Hooks<Component> firstFrames = new(static c =>
    {
        c.HasBegun = true;
        c.OnFirstFrame();
    });
    static readonly Hooks<IFrame> frames = new(static c => c.OnFrame());
    static readonly Hooks<ILateFrame> lateFrames = new(static c => c.OnLateFrame());
    static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> posted = new();
    static double stepsDue;
    static long workStart;
    static bool hasPostponed, isToPostpone;
    static Thread thread = Thread.CurrentThread;

    /// <summary>
    /// After all hooks of a frame and before its layout: for what must not change while hooks run, such as pooled objects coming free.
    /// </summary>
    public static event Action? Settling;

    /// <summary>
    /// In seconds. What awaited tasks have to do after so much work waits for the next frame, so that this one is shown in time. A stage
    /// has all the time in the world.
    /// </summary>
    public static double LongWork { get; set; } = double.PositiveInfinity;

    /// <summary>What can wait is left to the next frame.</summary>
    public static bool HasWorkedLong => Stopwatch.GetElapsedTime(workStart).TotalSeconds > LongWork;

    /// <summary>The next frame has a lot to draw: what awaited tasks have to do waits for the one after.</summary>
    public static void Postpone() => isToPostpone = true;

    /// <summary>How far the time of drawing lies between the last physics step and the next, 0 to 1.</summary>
    public static float BetweenSteps => (float)Math.Clamp(stepsDue / Clock.Step, 0, 1);

    public static bool IsMainThread => Thread.CurrentThread == thread;

    /// <summary>Makes the calling thread the one that runs the world; awaited tasks come back to it.</summary>
    public static void Start()
    {
        thread = Thread.CurrentThread;
        SynchronizationContext.SetSynchronizationContext(new Continuations());
    }

    /// <summary>Runs an action on the main thread, in this or the next frame; from any thread.</summary>
    public static void Post(Action action) => posted.Enqueue((static a => ((Action)a!)(), action));

    public static void Frame(double seconds, Action? draw = null)
    {
        workStart = Stopwatch.GetTimestamp();
        seconds = Math.Min(seconds, LongestFrame);
        Clock.NextFrame(seconds);
        Keyboard.Dispatch();
        Pointer.Dispatch();
        Physics.FollowObjects();
        for (stepsDue += seconds * Clock.Pace; stepsDue > Clock.Step - Rounding; stepsDue -= Clock.Step) Step();
        Physics.MoveObjects();
        firstFrames.CallOnce();
        frames.Call();
        Routine.Resume(Wait.Moment.Frame);
        Tween.Advance();
        After.Check(Wait.Moment.Frame);
        Continue();
        firstFrames.CallOnce(); // for components that have come since
        lateFrames.Call();
        Settling.Call();
        Layout.Arrange();
        draw?.Invoke();
        Routine.Resume(Wait.Moment.EndOfFrame);
        After.Check(Wait.Moment.EndOfFrame);
        Lifecycle.Bury();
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
    /// Runs what awaited tasks and other threads have handed over, and what follows from it at once. Where the hooks have worked long, it
    /// waits for the next frame, but not for the one after, unless that one has a lot to draw.
    /// </summary>
    static void Continue()
    {
        hasPostponed = isToPostpone || HasWorkedLong && !hasPostponed;
        isToPostpone = false;
        if (hasPostponed) return;
        workStart = Stopwatch.GetTimestamp();
        for (int i = 0; i < MostContinuations && (i == 0 || !HasWorkedLong) && posted.TryDequeue(out var next); i++)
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
        Start();
        posted.Clear();
        stepsDue = 0;
        Clock.Reset();
        App.Reset();
        Routine.Reset();
        After.Reset();
        Tween.Reset();
        Particles.Reset();
        Physics.Reset();
        Pointer.Reset();
        Keyboard.Reset();
        Sound.Reset();
    }

    /// <summary>Brings the rest of an async method back to the frame loop.</summary>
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
