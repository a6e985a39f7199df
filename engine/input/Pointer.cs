using System.Numerics;

namespace Zephra.Engine;

public enum PointerButton { Primary, Secondary, Middle }

/// <summary>
/// The mouse or a finger. The window reports its events, which are handled at the beginning of the next frame; none is lost.
/// </summary>
public static class Pointer
{
    enum What { Move, Press, Release, Wheel }

    /// <summary>The largest movement of a press that is still a tap, in inches. It's half a centimetre.</summary>
    const float TapTolerance = 0.5f / 2.54f;

    const double DoubleClickSeconds = 0.7;

    /// <summary>The largest distance by which the hand slips in a double click, in world units.</summary>
    const float MaxSlip = 0.6f;

    static readonly Queue<(What What, Vector2 At, PointerButton Button)> events = new();
    static readonly List<IHoverable> hovered = [], under = [];
    static readonly List<IPressable> pressed = [];
    static Touch? touch;

    /// <summary>The presses that an <see cref="IPaintable"/> follows, one for each button.</summary>
    static readonly List<Touch> strokes = [];

    static bool isSecondaryHeld, isMiddleHeld;

    /// <summary>The time, the place and the target of the last tap that something has answered.</summary>
    static (double Time, Vector2 Place, SceneObject? Target) lastTap = (double.NegativeInfinity, default, null);

    /// <summary>The position until the pointer has moved for the first time: far outside the window.</summary>
    static readonly Vector2 nowhere = new(-1000);

    /// <summary>The pointer's position in the world.</summary>
    public static Vector2 Position { get; private set; } = nowhere;

    /// <summary>The topmost object under the pointer.</summary>
    public static SceneObject? Over { get; private set; }

    /// <summary>The press that is under way, or the last one.</summary>
    public static Touch? LastTouch { get; private set; }

    /// <summary>Whether a click now would be the second one of a double click, whose first one has been answered.</summary>
    public static bool IsDoubleClick =>
        Clock.SinceStart - lastTap.Time < DoubleClickSeconds && Vector2.Distance(Position, lastTap.Place) < MaxSlip;

    /// <summary>
    /// Whether a click now would be the second one of a double click on something that the first one has closed, such as a popup.
    /// </summary>
    public static bool IsDoubleClickOnClosed => IsDoubleClick && lastTap.Target is { IsLive: false };

    /// <summary>Returns the topmost object that receives the pointer at a position in the world, or null if there's none.</summary>
    public static SceneObject? ObjectAt(Vector2 place) => HitTest.At(place);

    /// <summary>Whether the pointer is pressed. Also true in a frame in which it was pressed and released again.</summary>
    public static bool IsDown { get; private set; }
    public static bool WasPressed { get; private set; }
    public static bool WasReleased { get; private set; }
    public static bool IsSecondaryDown { get; private set; }
    public static bool IsMiddleDown { get; private set; }

    /// <summary>The number of fingers on the screen. The first one is the pointer, too.</summary>
    public static int Fingers { get; set; }

    public static void Move(Vector2 pixel) => Add(What.Move, pixel);
    public static void Release(Vector2 pixel, PointerButton button = default) => Add(What.Release, pixel, button);
    public static void Wheel(Vector2 steps) => Add(What.Wheel, steps);

    public static void Press(Vector2 pixel, PointerButton button = default)
    {
        Keyboard.EndComposition();
        Add(What.Press, pixel, button);
    }

    static void Add(What what, Vector2 at, PointerButton button = default)
    {
        events.Enqueue((what, at, button));
        InputQueue.Add(HandleNext);
    }

    internal static void BeginFrame()
    {
        IsDown = touch != null;
        IsSecondaryDown = isSecondaryHeld;
        IsMiddleDown = isMiddleHeld;
        WasPressed = WasReleased = false;
    }

    static void HandleNext()
    {
        var (what, at, button) = events.Dequeue();
        if (what == What.Wheel)
        {
            TurnWheel(at);
            return;
        }
        MoveTo(View.FromWindow(at));
        if (what == What.Move) return;
        if (button == PointerButton.Secondary) IsSecondaryDown |= isSecondaryHeld = what == What.Press;
        if (button == PointerButton.Middle) IsMiddleDown |= isMiddleHeld = what == What.Press;
        EndStroke(button);
        if (button == PointerButton.Primary && what == What.Press) Press();
        else if (button == PointerButton.Primary) Release();
        if (what == What.Press) BeginStroke(button);
    }

    static void TurnWheel(Vector2 steps)
    {
        Look();
        Notify(Listener<IScrollable>(Over), s => s.OnWheel(steps));
    }

    static void Press()
    {
        Cancel(); // ends a press whose release was never reported
        IsDown = WasPressed = true;
        Look();
        var begun = LastTouch = touch = new Touch(Position, Over);
        Focus.PointerPressed(Over);
        pressed.Clear();
        Collect(Listener<IPressable>(Over), pressed);
        for (int i = 0; i < pressed.Count; i++) Notify(pressed[i], p => p.OnPress(begun));
        if (touch != begun) return;
        begun.Dragged = Listener<IDraggable>(Over);
        for (var ready = begun.Dragged; ready != null; ready = Around(ready)) Notify(ready, d => d.OnDragReady(begun));
    }

    static void BeginStroke(PointerButton button)
    {
        Look();
        if (Over?.Get<IPaintable>() is not { } painted) return;
        var stroke = button == PointerButton.Primary ? LastTouch! : new Touch(Position, Over, button);
        strokes.Add(stroke);
        Notify(painted, p => p.OnStrokeStart(stroke));
    }

    static void EndStroke(PointerButton button) => strokes.RemoveAll(stroke => stroke.Button == button);

    static void Continue(Touch stroke, Vector2 from)
    {
        stroke.Position = Position;
        Notify(stroke.Target!.Get<IPaintable>(), p => p.OnStroke(stroke, from));
    }

    static void MoveTo(Vector2 place)
    {
        var from = Position;
        Position = place;
        if (place == from) return;
        foreach (var stroke in strokes) Continue(stroke, from);
        if (touch == null) return;
        touch.Position = place;
        if (!touch.IsDragged && IsBeyondTap(touch))
        {
            touch.IsDragged = true;
            Notify(touch.Dragged, d => d.OnDragStart(touch));
        }
        if (touch.IsDragged) Notify(touch.Dragged, d => d.OnDrag(touch));
    }

    static bool IsBeyondTap(Touch touch) =>
        Vector2.Distance(touch.Position, touch.PressedAt) * View.Scale * Canvas.PerUnit > (int)(View.PixelsPerInch * TapTolerance);

    static void Release()
    {
        WasReleased = true;
        if (touch is not { } ended) return;
        var tapped = ended.MayTap ? Listener<ITappable>(ended.Target) : null;
        Cancel();
        if (tapped == null || Listener<ITappable>(ObjectAt(Position)) != tapped) return;
        List<ITappable> listeners = [];
        Collect(tapped, listeners);
        foreach (var listener in listeners) Notify(listener, t => t.OnTap(ended));
        lastTap = (Clock.SinceStart, ended.Position, ended.Target);
    }

    /// <summary>Ends a press without a tap, as when the window loses the focus.</summary>
    public static void Cancel()
    {
        if (touch is not { } ended) return;
        touch = null;
        strokes.Remove(ended);
        ended.Position = Position;
        if (ended.IsDragged) Notify(ended.Dragged, d => d.OnDragEnd(ended));
        for (int i = 0; i < pressed.Count; i++) Notify(pressed[i], p => p.OnRelease(ended));
    }

    /// <summary>
    /// Returns the nearest component of this type on an object or its ancestors. Skips components that are switched off, and controls that
    /// can't be used.
    /// </summary>
    internal static T? Listener<T>(SceneObject? at) where T : class
    {
        for (; at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is T listener && Listens(component)) return listener;
        return null;
    }

    internal static IDraggable? Around(IDraggable inner) => Listener<IDraggable>((inner as Component)?.Owner.Parent);

    static bool Listens(Component component) => component is { IsOn: true, IsDestroyed: false } and not Control { Interactable: false };

    /// <summary>Collects the components of this type that are on the same object as the first one.</summary>
    static void Collect<T>(T? first, List<T> listeners) where T : class
    {
        if (first is not Component { Owner: var o }) return;
        foreach (var component in o.Components)
            if (component is T listener && Listens(component)) listeners.Add(listener);
    }

    /// <summary>Finds the object under the pointer, and tells components that the pointer has come or gone.</summary>
    internal static void Look()
    {
        Over = Position == nowhere ? null : ObjectAt(Position);
        under.Clear();
        for (var at = Over; at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is IHoverable listener) under.Add(listener);
        for (int i = hovered.Count - 1; i >= 0; i--)
        {
            var left = hovered[i];
            if (under.Contains(left)) continue;
            hovered.RemoveAt(i);
            Notify(left, h => h.OnExit());
        }
        foreach (var entered in under)
        {
            if (hovered.Contains(entered)) continue;
            hovered.Add(entered);
            Notify(entered, h => h.OnEnter());
        }
    }

    internal static void Notify<T>(T? handler, Action<T> call) where T : class
    {
        if (handler is not (null or Component { IsOn: false })) Guard.Try(handler, call);
    }

    internal static void Reset()
    {
        events.Clear();
        hovered.Clear();
        pressed.Clear();
        strokes.Clear();
        touch = LastTouch = null;
        lastTap = (double.NegativeInfinity, default, null);
        Over = null;
        Position = nowhere;
        Fingers = 0;
        IsDown = WasPressed = WasReleased = IsSecondaryDown = IsMiddleDown = isSecondaryHeld = isMiddleHeld = false;
    }
}
