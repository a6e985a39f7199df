using SkiaSharp;

namespace Zephra.Engine;

public enum Key
{
    None, Escape, Enter, Tab, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Shift, Control, Alt, Semicolon, OpenBracket, CloseBracket,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
}

/// <summary>A component that gets keys and typed text while it has the focus.</summary>
public interface ITypable : IFocusable
{
    void OnText(string text);
    /// <summary>Called with the text that an input method is still composing. The text is empty when the composition has ended.</summary>
    void OnComposition(string text);
}

/// <summary>The keyboard. The window reports its events, which are handled at the beginning of the next frame.</summary>
public static class Keyboard
{
    enum What { Down, Up, Text, Composition }

    static readonly Queue<(What What, Key Key, string Text)> events = new();
    static string clipboard = "", composed = "";
    static readonly HashSet<Key> held = [], typed = [], pressed = [], released = [];

    /// <summary>Reads the operating system's clipboard. Without a window, as in tests, the game has a clipboard of its own.</summary>
    public static Func<string> ReadClipboard { get; set; } = () => clipboard;
    public static Action<string> WriteClipboard { get; set; } = text => clipboard = text;

    /// <summary>Makes the operating system's input method forget what it's composing.</summary>
    public static Action ResetInputMethod { get; set; } = () => { };

    /// <summary>The caret's position in the window, in pixels: input methods show their suggestions beside it.</summary>
    public static SKRect TypingAt { get; internal set; }

    public static bool IsDown(Key key) => held.Contains(key);

    /// <summary>Whether the current key press only repeats because the key is held.</summary>
    public static bool IsRepeating { get; private set; }

    /// <summary>Whether the key was pressed in this frame, or repeats, and no component has used it.</summary>
    public static bool WasPressed(Key key) => pressed.Contains(key);

    public static bool WasReleased(Key key) => released.Contains(key);

    public static void Down(Key key) => Add(What.Down, key);
    public static void Up(Key key) => Add(What.Up, key);
    public static void Compose(string text) => Add(What.Composition, text: composed = text);

    public static void Type(string text)
    {
        composed = "";
        Add(What.Text, text: text);
    }

    static void Add(What what, Key key = default, string text = "")
    {
        events.Enqueue((what, key, text));
        InputQueue.Add(HandleNext);
    }

    /// <summary>Types the text that an input method is still composing. Else a click or another window would make it vanish.</summary>
    public static void EndComposition()
    {
        if (composed == "") return;
        ResetInputMethod();
        Type(composed);
    }

    internal static void BeginFrame()
    {
        pressed.Clear();
        released.Clear();
    }

    static void HandleNext()
    {
        var (what, key, text) = events.Dequeue();
        var target = Focus.Listener;
        switch (what)
        {
            case What.Down:
                IsRepeating = !held.Add(key);
                bool used = false;
                Pointer.Notify(target, f => used = f.OnKey(key));
                if (used && target is ITypable) typed.Add(key);
                if (used || Focus.OnKey(key)) break;
                pressed.Add(key);
                break;
            case What.Up:
                if (held.Remove(key) & !typed.Remove(key)) released.Add(key); // not &&: both sets lose the key
                break;
            case What.Text when target is ITypable field:
                Pointer.Notify(field, t => t.OnText(text));
                break;
            case What.Composition:
                Pointer.Notify(target as ITypable, t => t.OnComposition(text));
                break;
        }
    }

    internal static void Reset()
    {
        events.Clear();
        composed = "";
        held.Clear();
        typed.Clear();
        pressed.Clear();
        released.Clear();
        Focus.Reset();
    }
}
