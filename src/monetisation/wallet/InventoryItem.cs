namespace Zephra;

/// <summary>
/// Something players own a number of: rubies, helpers, unlocks. In the catalogue the count is what a new player starts with.
/// </summary>
public sealed record InventoryItem
{
    /// <summary>The count of what never runs out.</summary>
    public const int Infinite = int.MaxValue;

    public string id = "";
    public string name = "";
    public string picture = "";
    public int count;

    /// <summary>Can be used up. Everybody owns a number of it, if only 0; the others are owned from the first gain on.</summary>
    public bool consumable;

    /// <summary>Not for lists of what the player has.</summary>
    public bool hidden;

    /// <summary>Dollars for one, which only the business log needs.</summary>
    public float unitPrice;

    public bool IsInfinite => count == Infinite;
}
