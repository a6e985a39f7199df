using System.Runtime.CompilerServices;

namespace Zephra.Engine;

/// <summary>
/// A change over time. It runs by itself from the moment it's made, in game time, and ends quietly when what it changes is destroyed, or
/// when another one begins to change the same.
/// <code>card.MoveTo(place, 0.3f).Ease(Ease.OutBack).After(0.1f).Id("deal").Then(() => ...)</code>
/// </summary>
public abstract class Tween
{
    /// <summary>As a number of rounds. A tween without length ends at once all the same.</summary>
    public const int Endless = int.MaxValue;

    private protected enum Again { FromStart, BackAndForth, Onward }

    /// <summary>In seconds. Sums of frame times are a little off, yet fifteen frames of 0.02 s end a tween of 0.3 s.</summary>
    const double Rounding = 1e-4;

    /// <summary>The time before the start.</summary>
    private protected const double NotYet = -1;

    static readonly List<Tween> running = [];

    /// <summary>All that it changes; null for a sequence, which has to look.</summary>
    readonly object? thing;

    object? owner, id;
    Ease ease;
    float delay;
    int rounds = 1;
    Action? first, each, then;
    bool isInRealTime, isInSteps, isPaused, isPart, hasFailed, isMoving, isBeside;
    double elapsed;
    private protected double time = NotYet;
    TaskCompletionSource? done;
    CancellationToken cancel;

    private protected Tween(object? thing, double length, Ease ease)
    {
        (this.thing, owner, this.ease) = (thing, thing, ease);
        Length = length > 0 ? length : 0;
        running.Add(this);
    }

    /// <summary>Seconds of one round.</summary>
    private protected double Length { get; set; }

    /// <summary>How the next round goes.</summary>
    private protected Again Next { get; private set; }

    /// <summary>Finished or killed.</summary>
    public bool HasEnded { get; private set; }

    // ---- Options ----

    /// <summary>A text, a number or an object by which the tween can be found; several may share one.</summary>
    public Tween Id(object id) => With(this.id = id);

    /// <summary>The object or component that the tween ends with, where that isn't what it changes.</summary>
    public Tween On(object owner) => With(this.owner = owner);

    /// <summary>Out-quad where nothing else is said; a sequence runs evenly.</summary>
    public Tween Ease(Ease ease) => With(this.ease = ease);

    public Tween After(float seconds) => With(delay = seconds);

    /// <summary>Every round starts from the beginning.</summary>
    public Tween Repeat(int times = Endless) => With((rounds, Next) = (times, Again.FromStart));

    /// <summary>Every second round leads back, so two are once there and back.</summary>
    public Tween BackAndForth(int times = Endless) => With((rounds, Next) = (times, Again.BackAndForth));

    /// <summary>Every round goes as far again from where the last one ended.</summary>
    public Tween Onward(int times = Endless) => With((rounds, Next) = (times, Again.Onward));

    /// <summary>Fast play doesn't shorten it.</summary>
    public Tween InRealTime() => With(isInRealTime = true);

    /// <summary>Lets those go on that change the same.</summary>
    public Tween Beside() => With(isBeside = true);

    /// <summary>Ends in the same physics step at any frame rate, and still moves smoothly from frame to frame.</summary>
    public Tween InSteps() => With(isInSteps = true);

    /// <summary>Called when the delay is over, before anything changes.</summary>
    public Tween First(Action call) => With(first += call);

    /// <summary>Called after every change.</summary>
    public Tween Each(Action call) => With(each += call);

    /// <summary>Called at the end, but never after a kill.</summary>
    public Tween Then(Action call) => With(then += call);

    Tween With<T>(T _) => this;

    // ---- All tweens of an id. An object finds those that change it, too; paused ones are active ----

    public static bool IsActive(object id)
    {
        foreach (var tween in running)
            if (tween.Is(id)) return true;
        return false;
    }

    public static void Pause(object id) => SetPaused(id, true);
    public static void Play(object id) => SetPaused(id, false);

    static void SetPaused(object id, bool paused)
    {
        foreach (var tween in running)
            if (tween.Is(id)) tween.isPaused = paused;
    }

    /// <summary>Ends them where they are, parts of sequences as well.</summary>
    public static void Kill(object id)
    {
        foreach (var tween in running) tween.KillParts(id);
    }

    /// <summary>Puts everything where it would have got to; an endless tween finishes its round.</summary>
    public static void Complete(object id, bool withCallbacks = true)
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i].Is(id)) running[i].Complete(withCallbacks);
    }

    bool Is(object id) => !HasEnded && !isPart && (id == owner || id.Equals(this.id));

    internal virtual void KillParts(object id)
    {
        if (id == owner || id.Equals(this.id)) Kill();
    }

    // ---- This one ----

    public virtual void Kill()
    {
        if (HasEnded) return;
        HasEnded = true;
        if (cancel.IsCancellationRequested) done?.TrySetCanceled(cancel);
        else done?.TrySetResult();
    }

    public void Complete(bool withCallbacks = true)
    {
        if (rounds == Endless) rounds = Length > 0 ? (int)(Math.Max(0, time) / Length) + 1 : 1;
        Seek(Total, withCallbacks);
    }

    /// <summary>Ends when the tween finishes or is killed. The cancellation kills it.</summary>
    public Task Done(CancellationToken cancel = default)
    {
        if (HasEnded) return Task.CompletedTask;
        if (cancel.CanBeCanceled) this.cancel = cancel;
        return (done ??= new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
    }

    public TaskAwaiter GetAwaiter() => Done().GetAwaiter();

    public override string ToString() => $"Tween {id ?? owner}";

    /// <summary>
    /// A tween that begins to change a thing ends the others that change the same, sequences' later parts as well. They end where they are,
    /// without a callback.
    /// </summary>
    private protected void EndOthers(object thing, Property property)
    {
        if (isBeside) return;
        foreach (var other in running)
        {
            if (other.thing != null && other.thing != thing) continue;
            if (other is { isMoving: false, isPart: false } && other.time != NotYet) other.GiveWay(thing, property);
        }
    }

    internal abstract void GiveWay(object thing, Property property);

    // ---- Running ----

    /// <summary>
    /// Moves all on by this frame's time, also those that were made in this frame; those made meanwhile follow in the next.
    /// </summary>
    internal static void Advance()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Step();
        running.RemoveAll(static tween => tween.HasEnded || tween.isPart);
    }

    /// <summary>After each physics step.</summary>
    internal static void AdvanceInSteps()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
            if (running[i] is { isInSteps: true, HasEnded: false, isPaused: false } tween) tween.StepOn();
    }

    void StepOn()
    {
        elapsed += Clock.Step;
        if (elapsed > Total - Rounding) Seek(Total, true);
    }

    internal static void Reset() => running.Clear();

    void Step()
    {
        if (HasEnded || isPart) return;
        if (IsGone == true || cancel.IsCancellationRequested) Kill();
        if (HasEnded || isPaused) return;
        if (!isInSteps) elapsed += isInRealTime ? Clock.FrameDelta : Clock.GameDelta;
        Seek(isInSteps ? Math.Min(elapsed + Loop.BetweenSteps * Clock.Step, Total - 2 * Rounding) : elapsed, true);
    }

    /// <summary>What it changes was destroyed. Null: it changes nothing.</summary>
    internal virtual bool? IsGone => HasEnded || owner is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true };

    internal bool IsOver => time >= Length * rounds;

    /// <summary>Seconds from the start to the end of the last round.</summary>
    private protected double Total => delay + Length * rounds;

    /// <summary>Hands the tween over to a sequence, which moves it from now on. Returns its whole length.</summary>
    internal double BecomePart()
    {
        if (rounds == Endless) throw new InvalidOperationException($"{this} is endless, so the sequence would never go on");
        isPart = true;
        return Total;
    }

    /// <summary>
    /// Puts everything where it belongs at a time since the start; a sequence on its way back asks for earlier and earlier ones.
    /// </summary>
    internal void Seek(double to, bool withCallbacks)
    {
        double end = Length * rounds;
        to -= delay;
        to = to < 0 ? NotYet : to > end - Rounding ? end : to;
        if (to == time) return;
        bool isStart = time == NotYet, isForward = to > time;
        time = to;
        if (IsGone == true) return;
        if (isStart && withCallbacks) Call(first);
        isMoving = true;
        if (!HasEnded && !hasFailed) Show(end, withCallbacks);
        isMoving = false;
        if (withCallbacks && !HasEnded && !Call(each)) each = null;
        if (HasEnded || !isForward || to < end) return;
        if (!isPart) Kill();
        if (withCallbacks) Call(then);
    }

    void Show(double end, bool withCallbacks)
    {
        bool isOver = time >= end;
        int round = isOver ? rounds - 1 : Math.Max(0, (int)(time / Length));
        double part = isOver ? 1 : Math.Max(0, time / Length - round);
        try
        {
            Show(round, ease.At((float)(IsWayBack(round) ? 1 - part : part)), withCallbacks);
        }
        catch (Exception e)
        {
            hasFailed = true;
            Log.Error($"{this} can't go on", e);
        }
    }

    private protected bool IsWayBack(int round) => Next == Again.BackAndForth && round % 2 == 1;

    /// <summary>Shows how things are after so much of the way in a round, counted from 0.</summary>
    private protected abstract void Show(int round, float way, bool withCallbacks);

    /// <summary>Forgets that it was under way; the next start is from wherever things are by then.</summary>
    internal virtual void StartAnew() => time = NotYet;

    bool Call(Action? callback)
    {
        try
        {
            callback?.Invoke();
            return true;
        }
        catch (Exception e)
        {
            Log.Error($"A callback of {this} failed", e);
            return false;
        }
    }
}
