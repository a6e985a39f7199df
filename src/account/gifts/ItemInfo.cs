namespace Zephra;

/// <summary>A present that waits for the player. Its type is a catalogue's, its name already in words.</summary>
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    /// <summary>The makers send a level to put one player exactly there, even where he has come further.</summary>
    internal Action? Find(string tag) => (type, itemId) is ("inventory", "levelcontrol")
        ? Presents.FindLevel(itemCount) : Presents.Find(type ?? "", itemId ?? "", $"{itemCount}", tag);
}
