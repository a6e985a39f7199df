using System.Numerics;

namespace Zephra.Engine;

/// <summary>Can hold the keyboard focus.</summary>
public interface IFocusable
{
    void OnFocused();
    void OnUnfocused();
    /// <summary>A key went down or repeats. True: used up, nobody else hears of it.</summary>
    bool OnKey(Key key);
}

/// <summary>The one component that the keyboard speaks to. Tab and arrows move on among the controls that could be clicked.</summary>
public static class Focus
{
    /// <summary>Shares of its box: something may cover the rest of it.</summary>
    static readonly Vector2[] partsToHit = [new(0.5f, 0.5f), new(0.5f, 0.15f), new(0.5f, 0.85f), new(0.15f, 0.5f), new(0.85f, 0.5f)];

    static IFocusable? current;
    static bool isByKeyboard;

    /// <summary>In seconds since the program's start, or long before where the player has clicked into a field himself.</summary>
    static double cameAt;

    public static IFocusable? Current
    {
        get => current;
        set
        {
            if (current == value) return;
            var old = current;
            (current, cameAt) = (value, Clock.SinceStart);
            Pointer.Tell(old, f => f.OnUnfocused());
            if (current == value) Pointer.Tell(value, f => f.OnFocused()); // the former one may have sent the focus elsewhere
        }
    }

    /// <summary>A control that has left the screen doesn't find the focus again when it comes back.</summary>
    internal static void Leave(Control control)
    {
        if (current == control) current = null;
    }

    /// <summary>
    /// The component that hears a key now: a control that something covers is as deaf to the keyboard as it is to the pointer.
    /// </summary>
    internal static IFocusable? Listener => Current is Control control && !CanReach(control) ? null : Current;

    /// <summary>The latest series of clicks or keys has begun since the focus came here: the player knows where it is.</summary>
    internal static bool IsNoticed => ClickSeries.Current.Began > cameAt;

    /// <summary>Whether a player is typing: developer keys and shortcuts then stay quiet.</summary>
    public static bool IsTyping => Current is ITypable;

    /// <summary>Only players who use the keyboard need to see where the focus is.</summary>
    internal static bool IsShownOn(Control control) => isByKeyboard && Current == control;

    internal static void PointerPressed(SceneObject? target)
    {
        isByKeyboard = false;
        var field = Pointer.Listener<IFocusable>(target) as ITypable;
        if (field == null && !IsNoticed) return;
        Current = field;
        cameAt = double.NegativeInfinity;
    }

    internal static bool OnKey(Key key)
    {
        Vector2 way = key switch
        {
            Key.Left => -Vector2.UnitX,
            Key.Right => Vector2.UnitX,
            Key.Up => Vector2.UnitY,
            Key.Down => -Vector2.UnitY,
            _ => default,
        };
        if (key != Key.Tab && way == default) return false;
        var reachable = World.All<Control>().Where(CanReach).ToList();
        int at = Current is Control current ? reachable.IndexOf(current) : -1;
        var next = reachable.Count == 0 ? null
            : key == Key.Tab && Keyboard.IsDown(Key.Shift) ? reachable[at > 0 ? at - 1 : ^1]
            : key == Key.Tab || at < 0 ? reachable[(at + 1) % reachable.Count]
            : Nearest(reachable[at], way, reachable);
        if (next == null) return false;
        isByKeyboard = true;
        Current = next;
        for (var view = next.Owner.GetUpwards<ScrollView>(); view != null; view = view.Owner.Parent?.GetUpwards<ScrollView>())
            view.Reveal(next.Owner);
        return true;
    }

    /// <summary>A click on it would arrive, if need be after scrolling.</summary>
    internal static bool CanReach(Control control)
    {
        if (control is not { IsOn: true, Interactable: true }) return false;
        var seen = control.Owner;
        while (!Hits(seen).Any(hit => hit.IsPartOf(seen)))
        {
            if (seen.Parent?.GetUpwards<ScrollView>() is not { } view) return false;
            // What covers a row within its list moves with it; a bar over the list doesn't.
            if (view.Shows(seen) && Hits(seen).Any(hit => hit.IsPartOf(view.Owner))) return false;
            seen = view.Owner;
        }
        return true;
    }

    /// <summary>Where clicks on the object would arrive.</summary>
    static IEnumerable<SceneObject> Hits(SceneObject target) =>
        partsToHit.Select(part => Vector2.Transform(target.Corner + target.Size * part, target.ToWorld))
            .Where(View.Shows).Select(Pointer.ObjectAt).OfType<SceneObject>();

    /// <summary>The closest one in a direction; what lies aside counts as farther.</summary>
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
        isByKeyboard = false;
    }
}
