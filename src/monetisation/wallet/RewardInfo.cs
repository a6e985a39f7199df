namespace Zephra;

/// <summary>An item that is won, given or sold, and the number of it.</summary>
public sealed record RewardInfo(string itemId, int count)
{
    /// <summary>A negative count stands for an infinite one.</summary>
    public int count { get; } = count < 0 ? InventoryItem.Infinite : count;

    public bool IsInfinite => count == InventoryItem.Infinite;

    /// <summary>
    /// Returns the player's entry for this item. Everybody has entries for items that can be used up. For other items, it's null if the
    /// player never had one.
    /// </summary>
    public InventoryItem? GetItem() => Wallet.Get(itemId);

    public bool IsCoins => itemId == "coin";

    /// <summary>The picture from the catalogue. For rubies it shows a single one.</summary>
    public string Picture => CoffreyInstance.GetInventoryItemByID(itemId)?.picture ?? "icon_parcel";

    /// <summary>A small picture. For rubies it shows a handful.</summary>
    public string SmallPicture => IsCoins ? "reward_gems" : Picture;

    /// <summary>A large picture. For rubies it shows a heap.</summary>
    public string LargePicture => IsCoins ? "img_coin_shop_150" : Picture;

    public static implicit operator (string Id, int Count)(RewardInfo reward) => (reward.itemId, reward.count);

    /// <summary>Adds up rewards of the same item.</summary>
    public static RewardInfo[] Total(IEnumerable<RewardInfo> rewards) =>
        [.. rewards.GroupBy(reward => reward.itemId)
            .Select(item => new RewardInfo(item.Key, item.Sum(reward => reward.count)))];
}
