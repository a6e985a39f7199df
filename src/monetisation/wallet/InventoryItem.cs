namespace Zephra;

/// <summary>
/// Something of which players own a number: rubies, helpers, unlocked features. In the catalogue, the count is that of a new player.
/// </summary>
public sealed record InventoryItem
{
    /// <summary>The count of an item that never runs out.</summary>
    public const int Infinite = int.MaxValue;

    public string id = "";
    public string name = "";
    public string picture = "";
    public int count;

    /// <summary>
    /// Whether the item can be used up. Everybody has a count of such items, even if it's 0. All other items only appear in the wallet when
    /// the player has got them.
    /// </summary>
    public bool consumable;

    /// <summary>Whether the item is left out of lists of what the player owns.</summary>
    public bool hidden;

    /// <summary>The value of one item in dollars. <see cref="CoffreyLogger"/> logs it.</summary>
    public float unitPrice;

    public bool IsInfinite => count == Infinite;
}
