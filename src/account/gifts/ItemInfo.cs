namespace Zephra;

/// <summary>A gift that waits for the player. Type and item id are those of the catalogue; the name is ready to be shown.</summary>
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    /// <summary>A level as a gift puts the player at exactly that level, even if he has got further.</summary>
    internal Action? Find(string tag) => (type, itemId) is ("inventory", "levelcontrol")
        ? Presents.FindLevel(itemCount) : Presents.Find(type ?? "", itemId ?? "", $"{itemCount}", tag);
}
