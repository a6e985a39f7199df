using System.Runtime.CompilerServices;

namespace Zephra.Engine;

/// <summary>
/// Changes a property of an object over time. A tween runs by itself from the moment it's made, in game time. It ends without a callback if
/// its object is destroyed, or if another tween begins to change the same property.
/// <code>card.MoveTo(place, 0.3f).Ease(Ease.OutBack).After(0.1f).Id("deal").Then(() => ...)</code>
/// </summary>
public abstract class Tween
{
    /// <summary>The number of rounds of a tween that never ends. If a round takes no time, the tween ends at once all the same.</summary>
    public const int Endless = int.MaxValue;

    private protected enum Again { FromStart, BackAndForth, Onward }

    /// <summary>
    /// The tolerance for the end of a tween, in seconds. Sums of floating-point numbers are a little off, yet 15 frames of 0.02 s must end
    /// a tween of 0.3 s.
    /// </summary>
    const double Rounding = 1e-4;

    /// <summary>The value of <see cref="time"/> before the tween starts, as during its delay.</summary>
    private protected const double NotYet = -1;

    static readonly List<Tween> running = [];

    /// <summary>The object that the tween changes. Null for a sequence, as each of its parts has its own object.</summary>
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

    /// <summary>The duration of one round, in seconds.</summary>
    private protected double Length { get; set; }

    /// <summary>The way in which the next round begins.</summary>
    private protected Again Next { get; private set; }

    /// <summary>Whether the tween has finished or was killed.</summary>
    public bool HasEnded { get; private set; }

    // ---- Options ----

    /// <summary>Sets an id by which the tween can be found: a text, a number or an object. Several tweens may share an id.</summary>
    public Tween Id(object id) => With(this.id = id);

    /// <summary>
    /// Sets the object or component whose destruction ends the tween. Without this call, it's the object that the tween changes.
    /// </summary>
    public Tween On(object owner) => With(this.owner = owner);

    /// <summary>Sets the easing curve. Without this call, a tween uses out-quad, and a sequence is linear.</summary>
    public Tween Ease(Ease ease) => With(this.ease = ease);

    public Tween After(float seconds) => With(delay = seconds);

    /// <summary>Repeats the tween from its start values.</summary>
    public Tween Repeat(int times = Endless) => With((rounds, Next) = (times, Again.FromStart));

    /// <summary>Repeats the tween, every second time backwards: two rounds lead there and back once.</summary>
    public Tween BackAndForth(int times = Endless) => With((rounds, Next) = (times, Again.BackAndForth));

    /// <summary>Repeats the tween from where the last round has ended, so that it leads further each time.</summary>
    public Tween Onward(int times = Endless) => With((rounds, Next) = (times, Again.Onward));

    /// <summary>Lets the tween run in real time, however fast the game is played.</summary>
    public Tween InRealTime() => With(isInRealTime = true);

    /// <summary>Lets other tweens that change the same property go on.</summary>
    public Tween Beside() => With(isBeside = true);

    /// <summary>Lets the tween end in the same physics step at any frame rate. It still moves smoothly from frame to frame.</summary>
    public Tween InSteps() => With(isInSteps = true);

    /// <summary>Calls the action after the delay, before anything changes.</summary>
    public Tween First(Action call) => With(first += call);

    /// <summary>Calls the action after every change.</summary>
    public Tween Each(Action call) => With(each += call);

    /// <summary>Calls the action at the end, but not if the tween is killed.</summary>
    public Tween Then(Action call) => With(then += call);

    Tween With<T>(T _) => this;

    // ---- All tweens with this id, or of this object. Paused tweens count as active ----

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

    /// <summary>Ends all tweens of this id at their current values, also parts of sequences.</summary>
    public static void Kill(object id)
    {
        foreach (var tween in running) tween.KillParts(id);
    }

    /// <summary>Takes all tweens of this id to their end at once. An endless one goes to the end of its round.</summary>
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

    // ---- This tween ----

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

    /// <summary>Returns a task that completes when the tween has finished or was killed. Cancelling kills the tween.</summary>
    public Task Done(CancellationToken cancel = default)
    {
        if (HasEnded) return Task.CompletedTask;
        if (cancel.CanBeCanceled) this.cancel = cancel;
        return (done ??= new(TaskCreationOptions.RunContinuationsAsynchronously)).Task;
    }

    public TaskAwaiter GetAwaiter() => Done().GetAwaiter();

    public override string ToString() => $"Tween {id ?? owner}";

    /// <summary>
    /// Ends the other tweens that already change the same property of an object. Parts of running sequences that would change it later end,
    /// too. None of their callbacks are called.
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
    /// Moves all tweens on by the time of this frame, also those that were made in it. Tweens that callbacks make during this call begin in
    /// the next frame.
    /// </summary>
    internal static void Advance()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Step();
        running.RemoveAll(tween => tween.HasEnded || tween.isPart);
    }

    /// <summary>Moves on the tweens that run in physics steps. Called after each step.</summary>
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

    /// <summary>Whether the tween has ended, or its object was destroyed. Null for a sequence without remaining parts.</summary>
    internal virtual bool? IsGone => HasEnded || owner is SceneObject { IsDestroyed: true } or Component { IsDestroyed: true };

    internal bool IsOver => time >= Length * rounds;

    /// <summary>The time in seconds from the start to the end of the last round, including the delay.</summary>
    private protected double Total => delay + Length * rounds;

    /// <summary>Makes the tween a part of a sequence, which moves it from now on. Returns the tween's whole duration in seconds.</summary>
    internal double JoinSequence()
    {
        if (rounds == Endless) throw new InvalidOperationException($"{this} is endless, so the sequence would never go on");
        isPart = true;
        return Total;
    }

    /// <summary>
    /// Moves the tween to a time in seconds since its start. A sequence that runs backwards passes smaller and smaller times.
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
        if (!HasEnded && !hasFailed) Apply(end, withCallbacks);
        isMoving = false;
        if (withCallbacks && !HasEnded && !Call(each)) each = null;
        if (HasEnded || !isForward || to < end) return;
        if (!isPart) Kill();
        if (withCallbacks) Call(then);
    }

    void Apply(double end, bool withCallbacks)
    {
        bool isOver = time >= end;
        int round = isOver ? rounds - 1 : Math.Max(0, (int)(time / Length));
        double part = isOver ? 1 : Math.Max(0, time / Length - round);
        try
        {
            Apply(round, ease.At((float)(IsWayBack(round) ? 1 - part : part)), withCallbacks);
        }
        catch (Exception e)
        {
            hasFailed = true;
            Log.Error($"{this} can't go on", e);
        }
    }

    private protected bool IsWayBack(int round) => Next == Again.BackAndForth && round % 2 == 1;

    /// <summary>Applies the values for an eased progress: 0 is the start of the round, 1 its end. Rounds are counted from 0.</summary>
    private protected abstract void Apply(int round, float way, bool withCallbacks);

    /// <summary>Resets the tween: its next start takes the object's values at that moment as start values.</summary>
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
