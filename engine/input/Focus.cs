using System.Numerics;

namespace Zephra.Engine;

/// <summary>A component that can have the keyboard focus.</summary>
public interface IFocusable
{
    void OnFocused();
    void OnUnfocused();
    /// <summary>
    /// Called when a key is pressed, and again while it repeats. Returns whether the component has used the key: then no other code gets
    /// it.
    /// </summary>
    bool OnKey(Key key);
}

/// <summary>
/// The keyboard focus: the component that gets the keys. Tab and the arrow keys move it among the controls that could be clicked.
/// </summary>
public static class Focus
{
    /// <summary>The time until the player has noticed that the focus has moved by itself.</summary>
    const double NoticeSeconds = 0.5;

    /// <summary>
    /// The points of a control's box at which clicks are tested, as shares of its width and height. There are several, as a part of the
    /// control may be covered.
    /// </summary>
    static readonly Vector2[] partsToHit = [new(0.5f, 0.5f), new(0.5f, 0.15f), new(0.5f, 0.85f), new(0.15f, 0.5f), new(0.85f, 0.5f)];

    static IFocusable? current;
    static bool isByKeyboard;

    /// <summary>
    /// The time at which the focus last moved, in seconds since the program's start. Negative infinity once the player has noticed it.
    /// </summary>
    static double cameAt;

    public static IFocusable? Current
    {
        get => current;
        set
        {
            if (current == value) return;
            var old = current;
            current = value;
            cameAt = Clock.SinceStart;
            Pointer.Notify(old, f => f.OnUnfocused());
            if (current == value) Pointer.Notify(value, f => f.OnFocused()); // the old component may have moved the focus once more
        }
    }

    /// <summary>
    /// Called with the keys that the component with the focus doesn't use, before they move the focus. Returns whether the listener has
    /// used the key.
    /// </summary>
    public static Func<Key, bool>? UnusedKey { get; set; }

    /// <summary>Takes the focus from a control that leaves the screen. When the control returns, it doesn't get the focus back.</summary>
    internal static void Leave(Control control)
    {
        if (current == control) current = null;
    }

    /// <summary>The component that gets keys now. A control that is covered gets neither keys nor clicks.</summary>
    internal static IFocusable? Listener => Current is Control control && !CanReach(control) ? null : Current;

    /// <summary>Whether the player knows where the focus is. If not, a click or Enter was meant for something else.</summary>
    internal static bool IsNoticed => Clock.SinceStart - cameAt > NoticeSeconds;

    /// <summary>Called when the player moves the focus or types where it is.</summary>
    public static void Notice() => cameAt = double.NegativeInfinity;

    /// <summary>Whether a player is typing, so that shortcuts and the developers' keys are off.</summary>
    public static bool IsTyping => Current is ITypable;

    /// <summary>Whether the control has to show that it has the focus: only players who use the keyboard need to see that.</summary>
    internal static bool IsShownOn(Control control) => isByKeyboard && Current == control;

    internal static void PointerPressed(SceneObject? target)
    {
        isByKeyboard = false;
        var field = Pointer.Listener<IFocusable>(target) as ITypable;
        bool isDisabled = target?.GetUpwards<Control>() is { Interactable: false }; // a player who clicks there too early types on
        if (field == null && (isDisabled || !IsNoticed)) return;
        Current = field;
        Notice();
    }

    /// <summary>Handles a key that the component with the focus hasn't used. Returns whether it was used now.</summary>
    internal static bool OnKey(Key key)
    {
        if (UnusedKey?.Invoke(key) == true) return true;
        Vector2 way = key switch
        {
            Key.Left => -Vector2.UnitX,
            Key.Right => Vector2.UnitX,
            Key.Up => Vector2.UnitY,
            Key.Down => -Vector2.UnitY,
            _ => default,
        };
        if (key != Key.Tab && way == default) return false;
        // Arrow keys wait for a slider that can't be used at the moment, as for aiming while balls fly.
        if (key != Key.Tab && Current is Slider { Interactable: false } resting && IsInView(resting)) return true;
        var reachable = World.All<Control>().Where(CanReach).ToList();
        if (reachable.Count == 0) return false;
        int at = Current is Control current ? reachable.IndexOf(current) : -1;
        Control? next;
        if (key == Key.Tab && Keyboard.IsDown(Key.Shift)) next = reachable[at > 0 ? at - 1 : ^1];
        else if (key == Key.Tab || at < 0) next = reachable[(at + 1) % reachable.Count];
        else next = Nearest(reachable[at], way, reachable);
        if (next == null) return false;
        isByKeyboard = true;
        Current = next;
        Notice();
        for (var view = next.Owner.GetUpwards<ScrollView>(); view != null; view = view.Owner.Parent?.GetUpwards<ScrollView>())
            view.Reveal(next.Owner);
        return true;
    }

    /// <summary>Whether a click would reach the control, if necessary after scrolling.</summary>
    internal static bool CanReach(Control control) => control.Interactable && IsInView(control);

    /// <summary>Whether nothing covers the control, or only what can be scrolled away.</summary>
    static bool IsInView(Control control)
    {
        if (!control.IsOn) return false;
        var seen = control.Owner;
        while (!Hits(seen).Any(hit => hit.IsPartOf(seen)))
        {
            if (seen.Parent?.GetUpwards<ScrollView>() is not { } view) return false;
            // Whatever covers the control inside the scroll view scrolls along with it, so scrolling doesn't help. A bar in front of the
            // scroll view stays where it is, so the control can be scrolled out from behind it.
            if (view.Shows(seen) && Hits(seen).Any(hit => hit.IsPartOf(view.Owner))) return false;
            seen = view.Owner;
        }
        return true;
    }

    /// <summary>Returns the objects that clicks on an object's box would reach: the object itself, its parts, or what covers it.</summary>
    static IEnumerable<SceneObject> Hits(SceneObject target) =>
        partsToHit.Select(part => Vector2.Transform(target.Corner + target.Size * part, target.ToWorld))
            .Where(View.Shows).Select(Pointer.ObjectAt).OfType<SceneObject>();

    /// <summary>Returns the nearest control in a direction. Distances to the side count double.</summary>
    static Control? Nearest(Control from, Vector2 way, List<Control> others)
    {
        Control? nearest = null;
        float least = float.MaxValue;
        var start = from.Owner.WorldCenter;
        foreach (var other in others)
        {
            var there = other.Owner.WorldCenter - start;
            float ahead = Vector2.Dot(there, way), aside = (there - way * ahead).Length();
            if (ahead <= aside * 0.2f || other == from || ahead + 2 * aside >= least) continue;
            least = ahead + 2 * aside;
            nearest = other;
        }
        return nearest;
    }

    internal static void Reset()
    {
        Current = null;
        UnusedKey = null;
        isByKeyboard = false;
    }
}
