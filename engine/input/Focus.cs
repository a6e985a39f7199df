namespace Zephra.Engine;

/// Can hold the keyboard focus.
public interface IFocusable
{
    void OnFocused();
    void OnUnfocused();
}

/// The one component that the keyboard speaks to.
public static class Focus
{
    public static IFocusable? Current
    {
        get => field is Component { IsOn: false } ? null : field;
        set
        {
            if (field == value) return;
            var old = field;
            field = value;
            Pointer.Guard(old, f => f.OnUnfocused());
            Pointer.Guard(value, f => f.OnFocused());
        }
    }

    /// Whether a player is typing: developer keys and shortcuts then stay quiet.
    public static bool IsTyping => Current is ITypable;

    internal static void PointerPressed(SceneObject? target)
    {
        var focusable = target?.GetUpwards<IFocusable>();
        if (Current != focusable) Current = focusable is ITypable ? focusable : null;
    }

    internal static bool OnKey(Key key) => false;
}
