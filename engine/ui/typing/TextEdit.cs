using System.Globalization;

namespace Zephra.Engine;

/// <summary>
/// A text that is being edited, with caret, selection and undo. Positions are UTF-16 indexes between whole characters as a reader sees
/// them, so that an emoji is never cut in two.
/// </summary>
sealed class TextEdit
{
    readonly record struct State(string Text, int Caret, int Anchor);

    const int MaxUndo = 200;

    readonly List<State> undo = [], redo = [];

    /// <summary>The end of the last letters that were typed, or -1 if something else has happened since.</summary>
    int typedUpTo = -1;

    public string Text { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>The other end of the selection. The same as the caret if nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);
    public int End => Math.Max(Caret, Anchor);
    public bool HasSelection => Caret != Anchor;
    public string Selected => Text[Start..End];

    /// <summary>Moves the caret. With keepAnchor, the text between the anchor and the new position is selected.</summary>
    public void MoveTo(int place, bool keepAnchor = false)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!keepAnchor) Anchor = Caret;
        typedUpTo = -1;
    }

    public void SelectAll() => Select(0, Text.Length);

    public void SelectWord(int at) => Select(WordStart(at), WordEnd(at));

    void Select(int from, int to)
    {
        MoveTo(from);
        MoveTo(to, keepAnchor: true);
    }

    /// <summary>Replaces the selection by a text. Letters that are typed one after another are undone word by word.</summary>
    public void Insert(string text)
    {
        bool goesOn = !HasSelection && Caret == typedUpTo && !string.IsNullOrWhiteSpace(text);
        if (!goesOn) Remember();
        int start = Start;
        Text = Text[..start] + text + Text[End..];
        MoveTo(start + text.Length);
        typedUpTo = Caret;
    }

    /// <summary>Deletes the selection or, if there's none, the text between the caret and a position.</summary>
    public void Delete(int upTo)
    {
        if (!HasSelection) Anchor = upTo;
        if (HasSelection) Insert("");
        typedUpTo = -1;
    }

    /// <summary>
    /// Replaces the whole text. If the part behind the caret is still at the end of the new text, the caret stays in front of it.
    /// </summary>
    public void Replace(string text)
    {
        string behind = Text[Caret..];
        Remember();
        Text = text;
        MoveTo(text.EndsWith(behind) ? text.Length - behind.Length : Caret);
    }

    /// <summary>Whether the text has been edited since <see cref="Forget"/>.</summary>
    public bool IsEdited => undo.Count > 0;

    public void Forget()
    {
        undo.Clear();
        redo.Clear();
    }

    void Remember()
    {
        redo.Clear();
        undo.Add(new(Text, Caret, Anchor));
        if (undo.Count > MaxUndo) undo.RemoveAt(0);
    }

    public bool Undo() => Swap(undo, redo);
    public bool Redo() => Swap(redo, undo);

    /// <summary>Returns false if there's nothing to undo or redo.</summary>
    bool Swap(List<State> from, List<State> to)
    {
        if (from.Count == 0) return false;
        to.Add(new(Text, Caret, Anchor));
        (Text, Caret, Anchor) = from[^1];
        from.RemoveAt(from.Count - 1);
        typedUpTo = -1;
        return true;
    }

    // ---- Places in the text ----

    public int Next(int at) => at >= Text.Length ? at : at + StringInfo.GetNextTextElementLength(Text.AsSpan(at));

    /// <summary>
    /// Returns the position from which Backspace deletes up to the caret. In the scripts that Unicode lists from Hebrew to Tibetan, the
    /// marks on a letter have keys of their own and are deleted singly.
    /// </summary>
    public int Previous(int at)
    {
        if (at > 0 && Text[at - 1] is >= '\u0590' and <= '\u0FFF') return at - 1;
        int previous = 0;
        for (int next = Next(0); next < at; next = Next(next)) previous = next;
        return previous;
    }

    public int NextWord(int at)
    {
        at = WordEnd(at);
        while (at < Text.Length && !IsWord(at)) at++;
        return at;
    }

    public int PreviousWord(int at)
    {
        while (at > 0 && !IsWord(at - 1)) at--;
        return WordStart(at);
    }

    int WordStart(int at)
    {
        while (at > 0 && IsWord(at - 1)) at--;
        return at;
    }

    int WordEnd(int at)
    {
        while (at < Text.Length && IsWord(at)) at++;
        return at;
    }

    /// <summary>Whether a character is part of a word: anything but spaces and punctuation marks, and also the underscore.</summary>
    bool IsWord(int at) => !char.IsWhiteSpace(Text[at]) && !char.IsPunctuation(Text[at]) || Text[at] == '_';
}
