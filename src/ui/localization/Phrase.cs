namespace Zephra;

/// <summary>
/// A text of the game with values for its placeholders {0}, {1}... It's translated whenever it's shown, and so are phrases among its
/// values. Plain texts among them, such as players' names, aren't translated. If a number changes the words around it, the placeholder has
/// the forms of a <see cref="Plural"/>.
/// </summary>
public readonly record struct Phrase(string Key, params object[] Values)
{
    public static implicit operator Phrase(string key) => new(key);

    /// <summary>
    /// Makes a phrase of a text that a player or a service has written. It's shown as it is, even if it's the key of another text or
    /// contains tags.
    /// </summary>
    public static Phrase Foreign(string text) => text == "" ? default : new("", text);

    public override string ToString()
    {
        if (string.IsNullOrEmpty(Key)) return Values is [string text] ? Tags.Escape(text) : "";
        string sentence = LocalizationHelper.GetString(Key);
        return Values is { Length: > 0 } ? Fill(sentence) : sentence;
    }

    /// <summary>
    /// Fills in the values. The sentence keeps its reading direction, even if it begins with a name in a script that is read the other way.
    /// </summary>
    string Fill(string sentence)
    {
        string filled = string.Format(sentence, Array.ConvertAll(Values, Literal));
        if (sentence is [var first, ..] && char.IsLetter(first)) return filled;
        bool isAtRight = Paragraph.BeginsAtRight(Tags.Remove(sentence));
        if (Paragraph.BeginsAtRight(Tags.Remove(filled)) == isAtRight) return filled;
        return (isAtRight ? Paragraph.RightToLeft : Paragraph.LeftToRight) + filled;
    }

    static object Literal(object value) => value switch
    {
        string text => Tags.Escape(text),
        int number => new Plural(number),
        _ => value,
    };
}
