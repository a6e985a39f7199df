using System.Text;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A field in which the player writes a text.</summary>
public sealed class InputField : ValueControl<string>, ITypable, IDraggable
{
    const double DoubleClickSeconds = 0.4;

    readonly TextEdit edit = new();
    readonly InputText look;
    readonly bool isMultiline;
    double lastPress = double.MinValue;
    int clicks;

    /// <summary>With isMultiline, Enter begins a new line instead of submitting the text.</summary>
    public InputField(TextStyle style, bool isMultiline = false) : base("")
    {
        this.isMultiline = isMultiline;
        PressedScale = 1;
        look = new(edit, style with { Literal = true }, isMultiline);
    }

    /// <summary>The margins between the box and the text.</summary>
    public Margins Padding { get => look.Padding; set => look.Padding = value; }

    /// <summary>An object that is visible while the field is empty, such as a hint.</summary>
    public SceneObject? Placeholder { get; init; }

    /// <summary>The maximum length of a typed text, in UTF-16 units. A text that code sets may be longer.</summary>
    public int Limit { get; set; } = int.MaxValue;

    /// <summary>Decides which characters can be typed or pasted. Null allows all.</summary>
    public TypingRule? Rule { get; set; }

    /// <summary>Whether a click selects the whole text, as for a number that is usually replaced.</summary>
    public bool IsSelectedByClick { get; set; }

    /// <summary>Whether the player has typed since the field got the focus, even if the text is the same again.</summary>
    public bool IsEdited => edit.IsEdited;

    /// <summary>Called when the field gets the focus.</summary>
    public Action<string>? Selected { get; set; }

    /// <summary>Called with the text that an input method is composing. It isn't part of the value yet.</summary>
    public Action<string>? Composed { get; set; }

    /// <summary>Called when the player submits the text with Enter. The player may go on writing.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>Called when the player submits the text or leaves the field.</summary>
    public Action<string>? Ended { get; set; }

    private protected override string Allowed(string value) => value ?? "";

    /// <summary>Shows a text that code has set, as when a listener corrects what was typed.</summary>
    private protected override void ShowValue()
    {
        if (edit.Text != Value) edit.Replace(Value);
        ShowPlaceholder();
    }

    void ShowPlaceholder() => Placeholder?.Active = Value == "" && look.Composition == "";

    protected internal override void OnCreated()
    {
        Owner.Add(look);
        base.OnCreated();
    }

    /// <summary>
    /// The colour filter of a disabled field. Unlike other controls, a field looks the same while the pointer is over it or presses it.
    /// </summary>
    internal override SKColorFilter? Look => Interactable ? null : base.Look;

    // ---- Focus ----

    public override void OnFocused()
    {
        edit.Forget();
        edit.SelectAll();
        look.IsFocused = true;
        Selected.Call(Value);
    }

    public override void OnUnfocused()
    {
        edit.MoveTo(edit.Caret);
        look.IsFocused = false;
        OnComposition("");
        Ended.Call(Value);
        edit.Forget();
    }

    /// <summary>Ends the input without calling <see cref="Ended"/>: the text is still there when the field comes back.</summary>
    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        look.IsFocused = false;
        look.Composition = "";
        ShowPlaceholder();
    }

    // ---- Pointer ----

    /// <summary>
    /// Places the caret. Two clicks select a word, three the whole text. With Shift, a click extends the selection to the clicked position.
    /// </summary>
    public override void OnPress(Touch touch)
    {
        base.OnPress(touch);
        clicks = Clock.SinceStart - lastPress < DoubleClickSeconds ? clicks + 1 : 1;
        lastPress = Clock.SinceStart;
        look.ShowCaret();
        int at = look.PlaceAt(touch.Position);
        if (clicks == 2) edit.SelectWord(at);
        else if (clicks == 1 && !IsSelectedByClick) edit.MoveTo(at, keepAnchor: Keyboard.IsDown(Key.Shift));
        else edit.SelectAll();
    }

    public void OnDragStart(Touch touch)
    {
        if (!isMultiline && touch.Sideways < 0) touch.HandOn();
    }

    public void OnDrag(Touch touch)
    {
        if (!IsSelectedByClick) edit.MoveTo(look.PlaceAt(touch.Position), keepAnchor: true);
    }

    public void OnDragEnd(Touch touch) { }

    // ---- Keyboard ----

    public void OnComposition(string text)
    {
        if (text != "") edit.Delete(edit.Caret); // the composed text replaces the selection
        look.Composition = text;
        Value = edit.Text;
        ShowPlaceholder();
        Composed.Call(text);
    }

    public void OnText(string text)
    {
        look.Composition = "";
        Type(text);
        ShowPlaceholder();
    }

    /// <summary>Inserts as much of a text as the rule and the limit allow.</summary>
    void Type(string text)
    {
        var typed = new StringBuilder();
        string rest = edit.Text.Remove(edit.Start, edit.End - edit.Start);
        foreach (var each in text.ReplaceLineEndings("\n").EnumerateRunes())
        {
            var letter = each.Value == '\t' || each.Value == '\n' && !isMultiline ? new Rune(' ') : each;
            int at = edit.Start + typed.Length;
            bool fits = rest.Length + letter.Utf16SequenceLength <= Limit && (!Rune.IsControl(letter) || letter.Value == '\n');
            if (!fits || Rule?.Invoke(rest, at, letter) == false) continue;
            typed.Append(letter);
            rest = rest.Insert(at, letter.ToString());
        }
        if (typed.Length == 0) return;
        Focus.Notice();
        edit.Insert(typed.ToString());
        Value = edit.Text;
    }

    void Delete(int upTo)
    {
        edit.Delete(upTo);
        Value = edit.Text;
    }

    /// <summary>Uses all keys except those that lead to other controls: Tab and, if there's only one line, up and down.</summary>
    public override bool OnKey(Key key)
    {
        if (look.Composition != "") return true; // the input method uses the keys itself
        look.ShowCaret();
        bool isControl = Keyboard.IsDown(Key.Control) && !Keyboard.IsDown(Key.Alt); // on Windows, both together type special characters
        bool select = Keyboard.IsDown(Key.Shift);
        switch (key)
        {
            case Key.Tab or Key.Up or Key.Down when key == Key.Tab || !isMultiline: return false;
            case Key.Escape: Focus.Current = null; break;
            case Key.Enter when isMultiline: Type("\n"); break;
            case Key.Enter:
                if (!Keyboard.IsRepeating && Focus.IsNoticed) Submit();
                break;
            case Key.Backspace: Delete(isControl ? edit.PreviousWord(edit.Caret) : edit.Previous(edit.Caret)); break;
            case Key.Delete: Delete(isControl ? edit.NextWord(edit.Caret) : edit.Next(edit.Caret)); break;
            case Key.Left or Key.Right: Step(key == Key.Right, isControl, select); break;
            case Key.Up or Key.Down: edit.MoveTo(look.LinesBelow(edit.Caret, key == Key.Up ? -1 : 1), select); break;
            case Key.Home: edit.MoveTo(isControl ? 0 : look.LineStart(edit.Caret), select); break;
            case Key.End: edit.MoveTo(isControl ? edit.Text.Length : look.LineEnd(edit.Caret), select); break;
            default: return !isControl || Command(key);
        }
        return true;
    }

    void Submit()
    {
        Submitted.Call(Value);
        Ended.Call(Value);
    }

    /// <summary>Moves the caret to the side that the arrow shows: in Arabic the next letter is on the left.</summary>
    void Step(bool toRight, bool byWord, bool select)
    {
        int beside = look.Carets.Beside(edit.Caret, toRight);
        bool isForward = beside > edit.Caret || beside == edit.Caret && toRight;
        if (edit.HasSelection && !select) edit.MoveTo(isForward ? edit.End : edit.Start);
        else if (!byWord) edit.MoveTo(beside, select);
        else edit.MoveTo(isForward ? edit.NextWord(edit.Caret) : edit.PreviousWord(edit.Caret), select);
    }

    /// <summary>Carries out a key that was pressed with Ctrl. Returns false for undo and redo if nothing was typed here.</summary>
    bool Command(Key key)
    {
        switch (key)
        {
            case Key.A: edit.SelectAll(); break;
            case Key.C or Key.X when edit.HasSelection:
                Keyboard.WriteClipboard(edit.Selected);
                if (key == Key.X) Delete(edit.Caret);
                break;
            case Key.V: Type(Keyboard.ReadClipboard()); break;
            case Key.Z or Key.Y:
                if (!(key == Key.Y || Keyboard.IsDown(Key.Shift) ? edit.Redo() : edit.Undo())) return IsEdited;
                Value = edit.Text;
                break;
        }
        return true;
    }
}
