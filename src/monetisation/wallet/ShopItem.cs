using System.Globalization;

namespace Zephra;

/// Something that is sold or given as a whole, and what is in it.
public sealed record ShopItem
{
    public string id = "";
    public string name = "";

    /// In dollars, as "0.99".
    public string price = "";

    /// In percent.
    public int discount;

    /// It's on sale.
    public bool enabled = true;

    public RewardInfo[] rewards = [];

    public float Price => float.Parse(price, CultureInfo.InvariantCulture);
    public string PriceText => $"$ {price}";
}
