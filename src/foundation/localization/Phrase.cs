namespace Zephra;

/// A text of the game with values for its places {0}, {1}... It's read in the player's language whenever it's shown, and so are the
/// phrases among its values.
public readonly record struct Phrase(string Key, params object[] Values)
{
    public static implicit operator Phrase(string key) => new(key);

    public override string ToString() =>
        string.IsNullOrEmpty(Key) ? ""
        : Values is { Length: > 0 } ? string.Format(LocalizationHelper.GetString(Key), Values)
        : LocalizationHelper.GetString(Key);
}
