using System.Text;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A text that the player writes.</summary>
public sealed class InputField : ValueControl<string>, ITypable, IDraggable
{
    const double DoubleClickSeconds = 0.4;

    readonly TextEdit edit = new();
    readonly InputText look;
    readonly bool hasLines;
    double lastPress = double.MinValue;
    int clicks;
    bool hasJustCome;

    /// <summary>In a field that has lines, Enter begins a new one instead of submitting.</summary>
    public InputField(TextStyle style, bool hasLines = false) : base("")
    {
        this.hasLines = hasLines;
        PressedScale = 1;
        look = new(edit, style with { Literal = true }, hasLines);
    }

    /// <summary>Between the box and the text.</summary>
    public Margins Padding { get => look.Padding; set => look.Padding = value; }

    /// <summary>Seen as long as nothing is written.</summary>
    public SceneObject? Placeholder { get; init; }

    /// <summary>UTF-16 units that can be typed; what code sets may be longer.</summary>
    public int Limit { get; set; } = int.MaxValue;

    /// <summary>What it refuses can't be typed or pasted.</summary>
    public TypingRule? Rule { get; set; }

    /// <summary>The click that comes to the field selects what is written, for a number that's seldom added to.</summary>
    public bool IsSelectedByClick { get; set; }

    /// <summary>The player came to the field.</summary>
    public Action<string>? Selected { get; set; }

    /// <summary>The player pressed Enter, and may go on writing.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>The player pressed Enter or went elsewhere.</summary>
    public Action<string>? Ended { get; set; }

    private protected override string Allowed(string value) => value ?? "";

    /// <summary>Code has set the text; it may be a listener that corrects what was typed.</summary>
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

    /// <summary>Neither pointer nor press change the look of what is written.</summary>
    internal override SKColorFilter? Look => Interactable ? null : base.Look;

    // ---- Focus ----

    public override void OnFocused()
    {
        edit.Forget();
        edit.SelectAll();
        hasJustCome = true;
        look.IsFocused = true;
        Selected.Call(Value);
    }

    public override void OnUnfocused()
    {
        edit.MoveTo(edit.Caret);
        look.IsFocused = false;
        OnComposition("");
        Ended.Call(Value);
    }

    /// <summary>The text isn't ended: it's still there when the field comes back.</summary>
    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        look.IsFocused = false;
        look.Composition = "";
        ShowPlaceholder();
    }

    // ---- Pointer ----

    /// <summary>One click places the caret, two select a word, three everything. Shift selects up to the place.</summary>
    public override void OnPress(Touch touch)
    {
        base.OnPress(touch);
        clicks = Clock.SinceStart - lastPress < DoubleClickSeconds ? clicks + 1 : 1;
        lastPress = Clock.SinceStart;
        look.ShowCaret();
        int at = look.PlaceAt(touch.Position);
        bool isSelected = IsSelectedByClick && hasJustCome;
        hasJustCome = false;
        if (isSelected) return;
        if (clicks == 1) edit.MoveTo(at, keepAnchor: Keyboard.IsDown(Key.Shift));
        else if (clicks == 2) edit.SelectWord(at);
        else edit.SelectAll();
    }

    public void OnDragStart(Touch touch)
    {
        if (!hasLines && touch.Sideways < 0) touch.HandOn();
    }

    public void OnDrag(Touch touch) => edit.MoveTo(look.PlaceAt(touch.Position), keepAnchor: true);
    public void OnDragEnd(Touch touch) { }

    // ---- Keyboard ----

    public void OnComposition(string text)
    {
        if (text != "") edit.Delete(edit.Caret); // what is selected gives way
        look.Composition = text;
        Value = edit.Text;
        ShowPlaceholder();
    }

    public void OnText(string text)
    {
        look.Composition = "";
        Type(text);
        ShowPlaceholder();
    }

    /// <summary>As much of a text as the rule and the limit let in.</summary>
    void Type(string text)
    {
        var typed = new StringBuilder();
        string rest = edit.Text.Remove(edit.Start, edit.End - edit.Start);
        foreach (var each in text.ReplaceLineEndings("\n").EnumerateRunes())
        {
            var letter = each.Value == '\t' || each.Value == '\n' && !hasLines ? new Rune(' ') : each;
            int at = edit.Start + typed.Length;
            bool fits = rest.Length + letter.Utf16SequenceLength <= Limit && (!Rune.IsControl(letter) || letter.Value == '\n');
            if (!fits || Rule?.Invoke(rest, at, letter) == false) continue;
            typed.Append(letter);
            rest = rest.Insert(at, letter.ToString());
        }
        if (typed.Length == 0) return;
        edit.Insert(typed.ToString());
        Value = edit.Text;
    }

    void Delete(int upTo)
    {
        edit.Delete(upTo);
        Value = edit.Text;
    }

    /// <summary>
    /// What writes, moves or selects stays here. Tab leads to other controls, and so do up and down where there is only one line.
    /// </summary>
    public override bool OnKey(Key key)
    {
        if (look.Composition != "") return true; // the input method's business
        look.ShowCaret();
        bool isControl = Keyboard.IsDown(Key.Control) && !Keyboard.IsDown(Key.Alt); // both together write letters on Windows
        bool select = Keyboard.IsDown(Key.Shift);
        switch (key)
        {
            case Key.Tab or Key.Up or Key.Down when key == Key.Tab || !hasLines: return false;
            case Key.Escape: Focus.Current = null; break;
            case Key.Enter when hasLines: Type("\n"); break;
            case Key.Enter:
                if (!Keyboard.IsRepeating && Focus.IsNoticed) Submit();
                break;
            case Key.Backspace: Delete(isControl ? edit.PreviousWord(edit.Caret) : edit.Previous(edit.Caret)); break;
            case Key.Delete: Delete(isControl ? edit.NextWord(edit.Caret) : edit.Next(edit.Caret)); break;
            case Key.Left or Key.Right: Step(key == Key.Right, isControl, select); break;
            case Key.Up or Key.Down: edit.MoveTo(look.LinesBelow(edit.Caret, key == Key.Up ? -1 : 1), select); break;
            case Key.Home: edit.MoveTo(isControl ? 0 : look.LineStart(edit.Caret), select); break;
            case Key.End: edit.MoveTo(isControl ? edit.Text.Length : look.LineEnd(edit.Caret), select); break;
            default:
                if (isControl) Command(key);
                break;
        }
        return true;
    }

    void Submit()
    {
        Submitted.Call(Value);
        Ended.Call(Value);
    }

    /// <summary>To the side that the arrow shows: in Arabic the next letter stands to the left.</summary>
    void Step(bool toRight, bool byWord, bool select)
    {
        int beside = look.Carets.Beside(edit.Caret, toRight);
        bool isForward = beside > edit.Caret || beside == edit.Caret && toRight;
        if (edit.HasSelection && !select) edit.MoveTo(isForward ? edit.End : edit.Start);
        else if (!byWord) edit.MoveTo(beside, select);
        else edit.MoveTo(isForward ? edit.NextWord(edit.Caret) : edit.PreviousWord(edit.Caret), select);
    }

    void Command(Key key)
    {
        switch (key)
        {
            case Key.A: edit.SelectAll(); break;
            case Key.C or Key.X when edit.HasSelection:
                Keyboard.WriteClipboard(edit.Selected);
                if (key == Key.X) Delete(edit.Caret);
                break;
            case Key.V: Type(Keyboard.ReadClipboard()); break;
            case Key.Z:
                if (Keyboard.IsDown(Key.Shift)) edit.Redo();
                else edit.Undo();
                Value = edit.Text;
                break;
        }
    }
}
