namespace Zephra;

/// So many of one of the wallet's items.
public sealed record RewardInfo(string shopId, int count)
{
    public string SmallPicture => shopId == "coin" ? "reward_gems" : $"reward_{shopId}";

    public string Picture => shopId switch
    {
        "coin" => "img_coin_shop_150",
        "laser" => "icon_crosslaser",
        _ => $"icon_{shopId}",
    };
}
