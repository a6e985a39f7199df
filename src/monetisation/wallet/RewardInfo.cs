namespace Zephra;

/// So many of one of the wallet's items: what is won, given or sold.
public sealed record RewardInfo(string itemId, int count)
{
    /// A count below 0 stands for something that never runs out.
    public int count { get; } = count < 0 ? InventoryItem.Infinite : count;

    public bool IsCoins => itemId == "coin";

    /// The catalogue's picture; for rubies, a single one.
    public string Picture => CoffreyInstance.GetInventoryItemByID(itemId)?.picture ?? "icon_parcel";

    /// A small picture; for rubies, a handful.
    public string SmallPicture => IsCoins ? "reward_gems" : Picture;

    /// A large picture; for rubies, a heap.
    public string LargePicture => IsCoins ? "img_coin_shop_150" : Picture;

    public static implicit operator (string Id, int Count)(RewardInfo reward) => (reward.itemId, reward.count);

    /// Adds rewards up, so that each item comes only once.
    public static RewardInfo[] Total(IEnumerable<RewardInfo> rewards) =>
        [.. rewards.GroupBy(static reward => reward.itemId)
            .Select(static item => new RewardInfo(item.Key, item.Sum(static reward => reward.count)))];
}
