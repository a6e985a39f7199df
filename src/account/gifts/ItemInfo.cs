namespace Zephra;

/// <summary>
/// A gift that waits for the player. Type and item id are those of the catalogue. The name is shown without a translation.
/// </summary>
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    /// <summary>
    /// Returns the action that grants the gift, or null if this version of the game doesn't know the gift. The item "levelcontrol" puts the
    /// player at exactly the given level, even if they have got further.
    /// </summary>
    internal Action? Find(string tag) => (type, itemId) is ("inventory", "levelcontrol")
        ? Presents.FindLevel(itemCount) : Presents.Find(type ?? "", itemId ?? "", $"{itemCount}", tag);
}
