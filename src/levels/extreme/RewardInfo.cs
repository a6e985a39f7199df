namespace Zephra;

/// So many of one of the wallet's items.
public sealed record RewardInfo(string shopId, int count)
{
    public static implicit operator (string Id, int Count)(RewardInfo reward) => (reward.shopId, reward.count);

    public string SmallPicture => shopId switch
    {
        "coin" => "reward_gems",
        "removeghost" => "reward_ghost",
        "flameball" => "reward_booster_flame",
        "trioball" => "reward_booster_trio",
        "bubbleball" => "reward_booster_bubbleballs",
        _ => $"reward_{shopId}",
    };

    public string Picture => shopId switch
    {
        "coin" => "img_coin_shop_150",
        "laser" => "icon_crosslaser",
        _ => $"icon_{shopId}",
    };

    /// As many of each item as there are in all of them.
    public static RewardInfo[] Total(IEnumerable<RewardInfo> rewards) =>
        [.. rewards.GroupBy(static reward => reward.shopId).Select(static item => new RewardInfo(item.Key, item.Sum(static reward => reward.count)))];
}
