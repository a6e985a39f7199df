namespace Zephra;

/// A present that waits for the player. Its type is a catalogue's, its name already in words.
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    /// The makers send a level to put one player exactly there, even where he has come further.
    internal Action? Find(string tag) => (type, itemId) is ("inventory", "levelcontrol")
        ? Presents.FindLevel(itemCount) : Presents.Find(type ?? "", itemId ?? "", $"{itemCount}", tag);
}
