namespace Zephra;

/// <summary>
/// A text of the game with values for its places {0}, {1}... It's read in the player's language whenever it's shown, and so are the phrases
/// among its values. Texts among them are those of others. Where a number changes words, its place has the forms of a <see cref="Plural"/>.
/// </summary>
public readonly record struct Phrase(string Key, params object[] Values)
{
    public static implicit operator Phrase(string key) => new(key);

    /// <summary>What a player or a service has written: shown as it is, whatever keys and tags there are.</summary>
    public static Phrase Foreign(string text) => text == "" ? default : new("", text);

    public override string ToString() =>
        string.IsNullOrEmpty(Key) ? Values is [string text] ? Tags.Escape(text) : ""
        : Values is { Length: > 0 } ? Fill(LocalizationHelper.GetString(Key))
        : LocalizationHelper.GetString(Key);

    /// <summary>A name at the beginning, in other letters, doesn't turn the sentence round.</summary>
    string Fill(string sentence)
    {
        string filled = string.Format(sentence, Array.ConvertAll(Values, Literal));
        if (!sentence.StartsWith('{') || Paragraph.BeginsAtRight(sentence) is var isAtRight && isAtRight == Paragraph.BeginsAtRight(filled))
            return filled;
        return (isAtRight ? Paragraph.RightToLeft : Paragraph.LeftToRight) + filled;
    }

    static object Literal(object value) => value switch
    {
        string text => Tags.Escape(text),
        int number => new Plural(number),
        _ => value,
    };
}
