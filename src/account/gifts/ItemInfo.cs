namespace Zephra;

/// A present that waits for the player. Its type is a catalogue's, its name already in words.
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    /// Whoever sends a level to one player wants him to stand there, even where he has come further.
    internal Action? Find(string tag) => (type, itemId) is ("inventory", "levelcontrol")
        ? Presents.FindLevel(itemCount) : Presents.Find(type ?? "", itemId ?? "", $"{itemCount}", tag);
}
