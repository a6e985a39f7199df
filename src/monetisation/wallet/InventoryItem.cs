namespace Zephra;

/// Something players own a number of: rubies, helpers, unlocks. In the catalogue the count is what a new player starts with.
public sealed record InventoryItem
{
    /// The count of what never runs out.
    public const int Infinite = int.MaxValue;

    public string id = "";
    public string name = "";
    public string picture = "";
    public int count;

    /// Can be used up. Everybody owns a number of it, if only 0; the others are owned from the first gain on.
    public bool consumable;

    /// Dollars for one, which only the business log needs.
    public float unitPrice;

    public bool IsInfinite => count == Infinite;
}
