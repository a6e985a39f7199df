namespace Zephra;

/// <summary>A number of one of the wallet's items: what is won, given or sold.</summary>
public sealed record RewardInfo(string itemId, int count)
{
    /// <summary>A count below 0 stands for something that never runs out.</summary>
    public int count { get; } = count < 0 ? InventoryItem.Infinite : count;

    public bool IsInfinite => count == InventoryItem.Infinite;

    /// <summary>What the player has of it; null where he never had any.</summary>
    public InventoryItem? GetItem() => Wallet.Get(itemId);

    public bool IsCoins => itemId == "coin";

    /// <summary>The catalogue's picture; for rubies, a single one.</summary>
    public string Picture => CoffreyInstance.GetInventoryItemByID(itemId)?.picture ?? "icon_parcel";

    /// <summary>A small picture; for rubies, a handful.</summary>
    public string SmallPicture => IsCoins ? "reward_gems" : Picture;

    /// <summary>A large picture; for rubies, a heap.</summary>
    public string LargePicture => IsCoins ? "img_coin_shop_150" : Picture;

    public static implicit operator (string Id, int Count)(RewardInfo reward) => (reward.itemId, reward.count);

    /// <summary>Adds rewards up, so that each item comes only once.</summary>
    public static RewardInfo[] Total(IEnumerable<RewardInfo> rewards) =>
        [.. rewards.GroupBy(static reward => reward.itemId)
            .Select(static item => new RewardInfo(item.Key, item.Sum(static reward => reward.count)))];
}
